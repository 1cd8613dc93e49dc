import { preloadChat as preloadService } from "@tarvik/chat/SendbirdProvider";
import { lazyPart } from "@tarvik/rn-app/lazyPart";
import { FullScreenLoading } from "@tarvik/rn-app/ScreenLoader";

export const ChatScreen = lazyPart(
  async () => (await import("./ChatScreen")).ChatScreen,
  <FullScreenLoading />,
);

/** While the back end opens the chat: the screen's code and the service's come side by side. */
export function preloadChat() {
  ChatScreen.preload();
  preloadService();
}
