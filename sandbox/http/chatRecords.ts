import { membersOf } from "../server/chats";
import type { Chat, ChatMember, ChatMessage } from "../server/types";

/** The numbers with which the chat service says why it refuses a request. */
const CODES: Readonly<Record<string, number>> = {
  chat_not_found: 400201,
  message_not_found: 400201,
  not_a_member: 400108,
  session_expired: 400309,
  token_refused: 400302,
};

export const chatError = (code: string) => ({
  error: true,
  code: CODES[code] ?? 400105,
  message: code,
});

const toUser = ({ id, name }: ChatMember) => ({ user_id: id, nickname: name, profile_url: "" });

export function toMessageRecord(
  chat: Chat,
  message: ChatMessage,
): Record<string, unknown> & { type: string } {
  const sender = membersOf(chat).find(({ id }) => id === message.senderId);
  const parent = chat.messages.find(({ id }) => id === message.parentId);
  const { text, file, translations } = message;
  return {
    type: file ? "FILE" : "MESG",
    channel_url: chat.url,
    channel_type: "group",
    msg_id: message.id,
    message_id: message.id,
    req_id: message.requestId,
    ts: message.sentAt,
    created_at: message.sentAt,
    updated_at: message.changedAt > message.sentAt ? message.changedAt : 0,
    user: toUser(sender ?? { id: message.senderId, name: "" }),
    message: text,
    translations,
    ...(file && { file, url: file.url, require_auth: true }),
    ...(parent && {
      parent_message_id: parent.id,
      parent_message_info: {
        type: parent.file ? "FILE" : "MESG",
        ts: parent.sentAt,
        user: toUser(membersOf(chat).find(({ id }) => id === parent.senderId) ?? chat.shop),
        message: parent.text,
        ...(parent.file && { file: parent.file }),
      },
    }),
  };
}

export function toChannelRecord(chat: Chat) {
  const members = membersOf(chat);
  const last = chat.messages.at(-1);
  return {
    channel_url: chat.url,
    name: chat.shop.name,
    cover_url: "",
    created_at: Math.floor(chat.startedAt / 1000),
    member_count: members.length,
    joined_member_count: members.length,
    members: members.map((member) => ({ ...toUser(member), state: "joined", is_active: true })),
    member_state: "joined",
    unread_message_count: 0,
    ...(last && { last_message: toMessageRecord(chat, last) }),
  };
}
