import type { ChatMessage } from "./types";

/**
 * One list, oldest first. A message whose acknowledgement was lost is there twice, arrived and
 * failed, under the same key: then only what has arrived counts.
 */
export function mergeMessages(arrived: ChatMessage[], unsent: ChatMessage[]) {
  const known = new Set(arrived.map(({ key }) => key));
  const open = unsent.filter(({ key }) => !known.has(key));
  const byTime = (a: ChatMessage, b: ChatMessage) => a.sentAt - b.sentAt;
  // The device's clock may be wrong: what is still to be sent stands last whatever it says.
  return [...[...arrived].sort(byTime), ...[...open].sort(byTime)];
}
