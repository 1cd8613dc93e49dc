import type { Server } from "node:http";

import { WebSocketServer, type WebSocket } from "ws";

import { isChatSocket } from "./chatSocket";

const ACTIVITY_TIMEOUT_S = 120;

export type Realtime = {
  publish: (channel: string, event: string) => void;
  /** Whether new connections are taken. */
  accept: (isOpen: boolean) => void;
  /** Breaks the open connections without saying goodbye. */
  cut: () => void;
  countListeners: () => number;
  close: () => void;
};

/** Speaks the protocol that the realtime service's client library expects. */
export function attachRealtime(server: Server): Realtime {
  const sockets = new WebSocketServer({ noServer: true });
  const channels = new Map<WebSocket, Set<string>>();
  let connections = 0;
  let isOpen = true;

  const tell = (socket: WebSocket, event: string, data: unknown, channel?: string) =>
    // In this protocol, the data is JSON inside a JSON text.
    socket.send(JSON.stringify({ event, channel, data: JSON.stringify(data) }));

  server.on("upgrade", (request, socket, head) => {
    if (isChatSocket(request.url)) return;
    if (!isOpen || !request.url?.startsWith("/app/")) {
      socket.destroy();
      return;
    }
    sockets.handleUpgrade(request, socket, head, (client) => sockets.emit("connection", client));
  });

  sockets.on("connection", (socket: WebSocket) => {
    const joined = new Set<string>();
    channels.set(socket, joined);
    connections += 1;
    tell(socket, "pusher:connection_established", {
      socket_id: `${connections}.${connections}`,
      activity_timeout: ACTIVITY_TIMEOUT_S,
    });
    socket.on("message", (raw) => {
      const message = parseMessage(String(raw));
      const channel = message.data?.channel;
      if (message.event === "pusher:ping") tell(socket, "pusher:pong", {});
      if (typeof channel !== "string") return;
      if (message.event === "pusher:subscribe") {
        joined.add(channel);
        tell(socket, "pusher_internal:subscription_succeeded", {}, channel);
      }
      if (message.event === "pusher:unsubscribe") joined.delete(channel);
    });
    socket.on("close", () => channels.delete(socket));
  });

  const cut = () => {
    for (const socket of channels.keys()) socket.terminate();
  };

  return {
    publish: (channel, event) => {
      for (const [socket, joined] of channels)
        if (joined.has(channel)) tell(socket, event, {}, channel);
    },
    accept: (next) => {
      isOpen = next;
    },
    cut,
    countListeners: () => [...channels.values()].filter(({ size }) => size > 0).length,
    close: () => {
      cut();
      sockets.close();
    },
  };
}

function parseMessage(text: string): { event?: string; data?: { channel?: unknown } } {
  try {
    return JSON.parse(text) ?? {};
  } catch {
    return {};
  }
}
