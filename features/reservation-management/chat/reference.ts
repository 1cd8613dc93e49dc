import type { ChatMessage } from "@tarvik/chat/types";

/** The message that the customer is editing, or replying to. */
export interface Reference {
  kind: "edit" | "reply";
  message: ChatMessage;
}
