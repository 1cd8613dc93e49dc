import type { ChatMessage } from "./types";

/**
 * Makes one list, oldest first. If only the acknowledgement of a message got lost, both lists
 * contain it under the same key. Then only the one that arrived is shown.
 */
export function mergeMessages(arrived: ChatMessage[], unsent: ChatMessage[]) {
  const known = new Set(arrived.map(({ key }) => key));
  const open = unsent.filter(({ key }) => !known.has(key));
  const byTime = (a: ChatMessage, b: ChatMessage) => a.sentAt - b.sentAt;
  // Unsent messages come last, whatever their time: the device's clock may be wrong.
  return [...[...arrived].sort(byTime), ...[...open].sort(byTime)];
}
