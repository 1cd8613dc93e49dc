import { preloadChat as preloadService } from "@tarvik/chat/SendbirdProvider";
import { lazyPart } from "@tarvik/rn-app/lazyPart";
import { FullScreenLoading } from "@tarvik/rn-app/ScreenLoader";

export const ChatScreen = lazyPart(
  async () => (await import("./ChatScreen")).ChatScreen,
  <FullScreenLoading />,
);

/** Loads the code of the screen and of the chat service while the back end opens the chat. */
export function preloadChat() {
  ChatScreen.preload();
  preloadService();
}
