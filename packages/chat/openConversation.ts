import { SendbirdErrorCode } from "@sendbird/chat";
import {
  type GroupChannel,
  type MessageCollection,
  MessageCollectionInitPolicy,
  MessageFilter,
} from "@sendbird/chat/groupChannel";
import {
  type BaseMessage,
  type FileMessage,
  type MessageRequestHandler,
  ReplyType,
  type UserMessage,
} from "@sendbird/chat/message";

import { mergeMessages } from "./mergeMessages";
import type { ChatMessage, ConversationEvents, OpenConversation, SendableFile } from "./types";

const PAGE = 30;

type Own = UserMessage | FileMessage;

const isOwn = (message: BaseMessage): message is Own => "reqId" in message;
const keyOf = (message: BaseMessage) =>
  (isOwn(message) && message.reqId) || String(message.messageId);
const isFile = (message: BaseMessage): message is FileMessage => message.isFileMessage();
const textOf = (message: BaseMessage) => (isFile(message) ? message.name : message.message);

function toMessage(message: BaseMessage, state: ChatMessage["state"]): ChatMessage {
  const sender = isOwn(message) ? message.sender : undefined;
  const { parentMessage, createdAt, updatedAt } = message;
  return {
    key: keyOf(message),
    state,
    sender: sender && { id: sender.userId, name: sender.nickname },
    sentAt: createdAt,
    isEdited: state === "sent" && updatedAt > createdAt,
    text: isFile(message) ? "" : message.message,
    file: isFile(message)
      ? { name: message.name, type: message.type, url: message.url }
      : undefined,
    translations: message.isUserMessage() ? { ...message.translations } : {},
    quoted: parentMessage
      ? {
          senderName: isOwn(parentMessage) ? parentMessage.sender.nickname : "",
          text: textOf(parentMessage),
        }
      : undefined,
  };
}

/** The connection to the service. Phones close it while another app is in front. */
export interface Line {
  isOpen: () => boolean;
  /** Calls back whenever the connection is back. Returns a function that stops this. */
  onOpen: (listener: () => void) => () => void;
}

/** Follows a channel's messages. After a gap in the connection, it loads those that were missed. */
export function openConversation(
  channel: GroupChannel,
  { onChange, onFail, onGone }: ConversationEvents,
  /**
   * Messages that are being sent are added here, so that the app can wait for them before it
   * disconnects.
   */
  sends: Set<Promise<void>>,
  line: Line,
): OpenConversation {
  const files = new Map<string, SendableFile>();
  let isClosed = false;
  let readUpTo = 0;
  let shownCount = 0;
  let collection = start();

  function start(): MessageCollection {
    const next = channel.createMessageCollection({
      filter: new MessageFilter({ replyType: ReplyType.ALL }),
      prevResultLimit: PAGE,
      nextResultLimit: PAGE,
    });
    next.setMessageCollectionHandler({
      onMessagesAdded: tell,
      onMessagesUpdated: tell,
      onMessagesDeleted: tell,
      onChannelUpdated() {},
      onChannelDeleted: () => !isClosed && onGone(),
      // If too many messages were missed, load the conversation anew.
      onHugeGapDetected() {
        next.dispose();
        if (!isClosed) collection = start();
      },
    });
    next.initialize(MessageCollectionInitPolicy.CACHE_AND_REPLACE_BY_API).onApiResult((error) => {
      if (isClosed) return;
      if (error) onFail();
      else tell();
    });
    return next;
  }

  /**
   * Such a message is sent again as soon as there is a connection, so it doesn't count as failed.
   */
  const waitsForLine = (message: BaseMessage) =>
    isOwn(message) && message.errorCode === SendbirdErrorCode.CONNECTION_REQUIRED && !line.isOpen();

  function tell() {
    if (isClosed) return;
    const { succeededMessages, pendingMessages, failedMessages, hasPrevious } = collection;
    const unsent = [
      ...pendingMessages.map((message) => toMessage(message, "sending")),
      ...failedMessages.map((message) =>
        toMessage(message, waitsForLine(message) ? "sending" : "failed"),
      ),
    ];
    const arrived = succeededMessages.map((message) => toMessage(message, "sent"));
    onChange({ messages: mergeMessages(arrived, unsent), hasEarlier: hasPrevious });
    shownCount = arrived.length;
    const latest = arrived.at(-1)?.sentAt ?? 0;
    if (latest <= readUpTo) return;
    readUpTo = latest;
    // Only the store sees this, so a failure doesn't matter here.
    channel.markAsRead().catch(() => {});
  }

  // Check this every second: the SDK doesn't report if a message has arrived that seemed to have
  // failed.
  const watch = setInterval(() => {
    if (collection.succeededMessages.length !== shownCount) tell();
  }, 1000);

  function follow(request: MessageRequestHandler) {
    const end = new Promise<void>((resolve) => {
      request.onSucceeded(() => resolve()).onFailed(() => resolve());
    });
    sends.add(end);
    void end.then(() => sends.delete(end));
    return request;
  }

  const find = (key: string | undefined) =>
    collection.succeededMessages.find((message) => keyOf(message) === key);
  const findFailed = (key: string) =>
    collection.failedMessages.find((message) => keyOf(message) === key) as Own | undefined;

  function sendFile(file: SendableFile) {
    follow(
      channel.sendFileMessage({
        file: file as File,
        fileName: file.name,
        mimeType: file.type,
        fileSize: file.size,
      }),
    ).onPending((message) => files.set((message as FileMessage).reqId, file));
  }

  function sendAgain(message: Own) {
    if (isFile(message)) follow(channel.resendMessage(message, files.get(message.reqId) as File));
    else follow(channel.resendMessage(message));
  }

  const stopWaiting = line.onOpen(() => {
    // Messages that failed without a connection are sent again without a press.
    const failed = collection.failedMessages.filter(isOwn);
    for (const message of failed) if (message.isResendable) sendAgain(message);
  });

  return {
    async loadEarlier() {
      await collection.loadPrevious();
      tell();
    },
    sendText({ text, translationTargetLanguages, quotedKey }) {
      const parentMessageId = find(quotedKey)?.messageId;
      follow(
        channel.sendUserMessage({
          message: text,
          translationTargetLanguages,
          ...(parentMessageId && { parentMessageId, isReplyToChannel: true }),
        }),
      );
    },
    sendFile,
    sendAgain(key) {
      const message = findFailed(key);
      if (message?.isResendable) return sendAgain(message);
      // The service won't take this message again, so send its content as a new one.
      if (!message) return;
      void collection.removeFailedMessage(key);
      const file = files.get(key);
      if (file) sendFile(file);
      else if (!isFile(message)) {
        follow(channel.sendUserMessage(message.messageParams ?? { message: message.message }));
      }
    },
    async edit(key, text) {
      const message = find(key);
      if (message) await channel.updateUserMessage(message.messageId, { message: text });
    },
    async remove(key) {
      const message = find(key);
      if (message) await channel.deleteMessage(message);
      else await collection.removeFailedMessage(key);
      tell();
    },
    close() {
      isClosed = true;
      clearInterval(watch);
      stopWaiting();
      collection.dispose();
    },
  };
}
