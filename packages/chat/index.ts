export { getNickname, getSendbirdID, luggageStorageChatID } from "./identity";
export { preloadChat, SendbirdProvider, useSendbird } from "./SendbirdProvider";
export { palette, TarvikTheme } from "./theme";
export type { ChatMessage, Conversation, SendableFile } from "./types";
export { useConversation } from "./useConversation";
export { useGroupChannel } from "./useGroupChannel";
