import type { ChatMessage } from "@tarvik/chat/types";

/** What the next message refers to. */
export interface Reference {
  kind: "edit" | "reply";
  message: ChatMessage;
}
