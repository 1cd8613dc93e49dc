import SendbirdChat, {
  ConnectionHandler,
  ConnectionState,
  type SendbirdChatWith,
  type SendbirdError,
  SendbirdErrorCode,
  SessionHandler,
} from "@sendbird/chat";
import { GroupChannelModule } from "@sendbird/chat/groupChannel";

import { sleep } from "@tarvik/utils/sleep";
import { withTimeout } from "@tarvik/utils/withTimeout";

import { attachToPhone } from "./attachToPhone";
import { type Line, openConversation } from "./openConversation";
import type { ConnectChat } from "./types";

export type ChatSdk = SendbirdChatWith<[GroupChannelModule]>;

const PATIENCE_MS = 20_000;
/** How long to wait before each attempt to restore a connection that the SDK has given up. */
const PAUSE_MS = 5000;

const isTokenRefused = (error: unknown) =>
  (error as Partial<SendbirdError>).code === SendbirdErrorCode.SESSION_TOKEN_EXPIRED;

export const connectChat: ConnectChat = async ({
  appId,
  customApiHost,
  customWebSocketHost,
  userId,
  getToken,
}) => {
  const sdk: ChatSdk = SendbirdChat.init({
    appId,
    customApiHost,
    customWebSocketHost,
    modules: [new GroupChannelModule()],
    // The former user's connection may still be closing.
    newInstance: true,
    // Otherwise the SDK would store conversations unencrypted, and the device's next user could
    // read them.
    localCacheEnabled: false,
  });
  let isOver = false;
  const sends = new Set<Promise<void>>();

  sdk.setSessionHandler(
    new SessionHandler({
      onSessionTokenRequired: (resolve, reject) => void getToken().then(resolve, reject),
      onSessionClosed: () => void restore(),
    }),
  );
  const waiting = new Set<() => void>();
  const line: Line = {
    isOpen: () => sdk.connectionState === ConnectionState.OPEN,
    onOpen(listener) {
      waiting.add(listener);
      return () => void waiting.delete(listener);
    },
  };
  const tellOpen = () => waiting.forEach((listener) => listener());
  sdk.addConnectionHandler(
    "tarvik",
    new ConnectionHandler({
      onConnected: tellOpen,
      onReconnectSucceeded: tellOpen,
      onReconnectFailed: () => void restore(),
    }),
  );

  async function logIn() {
    const attempt = async () => {
      const token = await getToken();
      // The customer may have left the chat meanwhile. Nothing would end this connection.
      if (isOver) throw new Error("The chat was left");
      return sdk.connect(userId, token);
    };
    // If the token has expired, get another one. The SDK does this by itself only once it is
    // connected.
    await attempt().catch((error) => {
      if (isTokenRefused(error)) return attempt();
      throw error;
    });
  }
  const connect = withTimeout({ asyncFn: logIn, ms: PATIENCE_MS, label: "chat" });

  let isRestoring = false;
  /**
   * Connects anew. The SDK's own `reconnect` does nothing once it has failed to get a new token,
   * which one moment without a network is enough for.
   */
  async function restore() {
    if (isRestoring) return;
    isRestoring = true;
    while (!isOver && !line.isOpen()) {
      await sleep(PAUSE_MS);
      if (!isOver && !line.isOpen()) await connect().catch(() => undefined);
    }
    isRestoring = false;
  }

  let detach = () => {};
  async function disconnect() {
    // Wait for messages that are still being sent.
    if (sends.size > 0) await Promise.race([Promise.all(sends), sleep(PATIENCE_MS)]);
    isOver = true;
    detach();
    await sdk.disconnect();
  }

  try {
    await connect();
  } catch (error) {
    void disconnect();
    throw error;
  }
  detach = attachToPhone(sdk);

  return {
    maxFileBytes: sdk.appInfo?.uploadSizeLimit ?? Infinity,
    async getChannel(url) {
      const channel = await sdk.groupChannel.getChannel(url);
      return { url: channel.url, open: (events) => openConversation(channel, events, sends, line) };
    },
    async setNickname(nickname) {
      if (sdk.currentUser?.nickname !== nickname) await sdk.updateCurrentUserInfo({ nickname });
    },
    disconnect,
  };
};
