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
/** The SDK gives up after some attempts, the customer doesn't. */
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
    // Conversations would lie in the clear on the device, also for its next user.
    localCacheEnabled: false,
  });
  let isOver = false;
  const sends = new Set<Promise<void>>();

  sdk.setSessionHandler(
    new SessionHandler({
      onSessionTokenRequired: (resolve, reject) => void getToken().then(resolve, reject),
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
  sdk.addConnectionHandler(
    "tarvik",
    new ConnectionHandler({
      onReconnectSucceeded: () => waiting.forEach((listener) => listener()),
      onReconnectFailed: () => void setTimeout(() => !isOver && sdk.reconnect(), PAUSE_MS),
    }),
  );

  async function connect() {
    const logIn = async () => sdk.connect(userId, await getToken());
    // Only a running session asks for another token by itself.
    await logIn().catch((error) => {
      if (isTokenRefused(error)) return logIn();
      throw error;
    });
  }

  let detach = async () => {};
  async function disconnect() {
    // Whoever leaves right after "Send" wants it to arrive.
    if (sends.size > 0) await Promise.race([Promise.all(sends), sleep(PATIENCE_MS)]);
    isOver = true;
    await detach();
    await sdk.disconnect();
  }

  try {
    await withTimeout({ asyncFn: connect, ms: PATIENCE_MS, label: "chat" })();
  } catch (error) {
    void disconnect();
    throw error;
  }
  detach = attachToPhone(sdk);

  return {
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
