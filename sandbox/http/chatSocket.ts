import type { Server } from "node:http";

import { WebSocketServer, type WebSocket } from "ws";

import {
  chatFor,
  chatToken,
  editMessage,
  membersOf,
  postMessage,
  readChatToken,
} from "../server/chats";
import { Refusal } from "../server/refusal";
import { translate } from "../server/shopAnswers";
import type { Backend, Chat, ChatEvent } from "../server/types";
import { chatError, toMessageRecord } from "./chatRecords";

type Payload = Record<string, unknown>;

const SECONDS = { ping_interval: 15, pong_timeout: 5 };
const MAX_FILE_MEGABYTES = 5;
const RECONNECT = { interval: 3, max_interval: 24, mul: 2, retry_cnt: 5 };

/** Whether a connection is for the chat service. Its address consists only of a query. */
export const isChatSocket = (url: string | undefined) => /^\/?\?/.test(url ?? "");

export type ChatSocket = {
  /** Whether new connections are taken. */
  accept: (isOpen: boolean) => void;
  cut: () => void;
  close: () => void;
};

/** Speaks the chat service's protocol: each frame is a code of four letters, followed by JSON. */
export function attachChatSocket(server: Server, backend: Backend): ChatSocket {
  const sockets = new WebSocketServer({ noServer: true });
  const users = new Map<WebSocket, string>();
  let isOpen = true;
  /**
   * The connection whose message is being stored. It gets an acknowledgement instead of the event.
   */
  let origin: WebSocket | undefined;

  const tell = (socket: WebSocket, code: string, payload: Payload) =>
    socket.send(`${code}${JSON.stringify(payload)}\n`);

  server.on("upgrade", (request, socket, head) => {
    if (!isChatSocket(request.url)) return;
    if (!isOpen) {
      socket.destroy();
      return;
    }
    sockets.handleUpgrade(request, socket, head, (client) => {
      const claimed = new URL(request.url ?? "", "http://sandbox").searchParams.get("user_id");
      logIn(client, request.headers["sec-websocket-protocol"], claimed);
    });
  });

  function logIn(socket: WebSocket, protocol: string | undefined, claimed: string | null) {
    const { token, auth } = parse(decodeURIComponent(protocol ?? ""));
    const userId = auth
      ? readChatToken(backend, String(auth), "chat-session")
      : readChatToken(backend, String(token), "chat");
    if (!userId || (claimed && claimed !== userId)) {
      tell(socket, "LOGI", chatError(auth ? "session_expired" : "token_refused"));
      socket.close();
      return;
    }
    users.set(socket, userId);
    socket.on("close", () => users.delete(socket));
    socket.on("message", (raw) => {
      for (const frame of String(raw).split("\n").filter(Boolean)) answer(socket, userId, frame);
    });
    const key = chatToken(backend, userId, "chat-session");
    const now = backend.clock.now();
    tell(socket, "LOGI", {
      ...{ user_id: userId, nickname: "", profile_url: "", login_ts: now, key, ekey: key },
      ...SECONDS,
      reconnect: RECONNECT,
      file_upload_size_limit: MAX_FILE_MEGABYTES,
    });
  }

  function answer(socket: WebSocket, userId: string, frame: string) {
    const code = frame.slice(0, 4);
    const payload = parse(frame.slice(4));
    const { req_id } = payload;
    if (code === "PING") return tell(socket, "PONG", {});
    origin = socket;
    try {
      const url = String(payload.channel_url);
      if (code === "MESG" || code === "FILE") {
        const breaks = backend.switches.loseChatAnswer;
        backend.switches.loseChatAnswer = false;
        if (breaks) users.delete(socket);
        const chat = chatFor(backend, userId, url);
        const message = postMessage(backend, chat, userId, toDraft(payload, code === "FILE"));
        if (breaks) return socket.terminate();
        tell(socket, code, { ...toMessageRecord(chat, message), req_id });
      }
      if (code === "MEDI") {
        const chat = chatFor(backend, userId, url);
        const id = Number(payload.msg_id);
        const message = editMessage(backend, chat, userId, id, String(payload.message));
        tell(socket, code, { ...toMessageRecord(chat, message), req_id });
      }
      if (code === "READ") {
        chatFor(backend, userId, url);
        const ts = backend.clock.now();
        tell(socket, code, { channel_url: url, user: { user_id: userId }, ts, req_id });
      }
    } catch (error) {
      if (!(error instanceof Refusal)) throw error;
      tell(socket, "EROR", { ...chatError(error.code), req_id });
    } finally {
      origin = undefined;
    }
  }

  backend.onChat = (chat: Chat, event: ChatEvent) => {
    const members = membersOf(chat).map(({ id }) => id);
    for (const [socket, userId] of users) {
      if (socket === origin || !members.includes(userId)) continue;
      if (event.kind === "closed") {
        const data = { channel_url: chat.url, channel_type: "group", ts: backend.clock.now() };
        tell(socket, "SYEV", { ...data, cat: 12_000 });
        continue;
      }
      const { message } = event;
      // Leave out the request's id. Otherwise the app would take the event for the answer to a
      // request.
      const record = { ...toMessageRecord(chat, message), req_id: undefined };
      const codes = { edited: "MEDI", posted: record.type, removed: "DELM" };
      tell(socket, codes[event.kind], record);
    }
  };

  const cut = () => {
    for (const socket of users.keys()) socket.terminate();
  };
  return {
    accept: (next) => {
      isOpen = next;
    },
    cut,
    close: () => {
      cut();
      sockets.close();
    },
  };
}

function toDraft(payload: Payload, isFile: boolean) {
  const languages = Array.isArray(payload.target_langs) ? payload.target_langs.map(String) : [];
  const { url, name, type, size } = payload;
  return {
    requestId: String(payload.req_id),
    text: String(payload.message ?? ""),
    parentId: Number(payload.parent_message_id) || null,
    translations: translate(String(payload.message ?? ""), languages),
    file: isFile
      ? { url: String(url), name: String(name), type: String(type), size: Number(size) }
      : null,
  };
}

function parse(text: string): Payload {
  try {
    const value: unknown = JSON.parse(text);
    return value && typeof value === "object" ? (value as Payload) : {};
  } catch {
    return {};
  }
}
