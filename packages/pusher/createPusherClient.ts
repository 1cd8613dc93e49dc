import type Pusher from "pusher-js";
import type { Options } from "pusher-js";

import type { CreateRealtimeClient } from "./types";

function toServerOptions(url: string | undefined): Partial<Options> {
  if (!url) return {};
  const { hostname, port, protocol } = new URL(url);
  const isSecure = protocol === "https:";
  const ownPort = Number(port) || (isSecure ? 443 : 80);
  return {
    wsHost: hostname,
    wsPort: ownPort,
    wssPort: ownPort,
    forceTLS: isSecure,
    enabledTransports: [isSecure ? "wss" : "ws"],
  };
}

/** Phones and browsers have different builds of the service's library, so the caller passes one. */
export function createPusherClient(Library: typeof Pusher): CreateRealtimeClient {
  return ({ appKey, cluster, url }, { onEvent, onError }) => {
    Library.logToConsole = false;
    const pusher = new Library(appKey, { cluster, ...toServerOptions(url) });
    pusher.connection.bind("error", onError);
    return {
      connect: () => pusher.connect(),
      disconnect: () => pusher.disconnect(),
      subscribe: (channel) => {
        pusher.subscribe(channel).bind_global((event: string) => onEvent(channel, event));
      },
      unsubscribe: (channel) => {
        pusher.channel(channel)?.unbind_all();
        pusher.unsubscribe(channel);
      },
      isJoined: (channel) =>
        pusher.connection.state === "connected" && Boolean(pusher.channel(channel)?.subscribed),
    };
  };
}
