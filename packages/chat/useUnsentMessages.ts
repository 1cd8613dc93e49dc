import { useCallback, useEffect, useRef, useState } from "react";

import { createKeptValue } from "@tarvik/storage/keptValue";
import { PersistencyKeys } from "@tarvik/storage/persistency";

import type { ChatMessage } from "./types";

/** Files aren't stored. Their entries have no text, and only tell that one was to be sent. */
type Unsent = Pick<ChatMessage, "key" | "text">;
/** The keys are the URLs of channels. */
type UnsentByChannel = Partial<Record<string, Unsent[]>>;

const kept = createKeptValue<UnsentByChannel>({ key: PersistencyKeys.UNSENT_MESSAGES, empty: {} });

/** Call this on sign-out, as the next person to use this device may not read the texts. */
export const forgetUnsentMessages = () => kept.change(() => ({}));

/**
 * Replaces only the messages that this screen knows. The same conversation may be open in another
 * tab, which has stored messages of its own.
 */
const keep = (channelURL: string, known: ReadonlySet<string>, messages: Unsent[]) =>
  kept.change(({ [channelURL]: stored = [], ...others }) => {
    const all = [...stored.filter(({ key }) => !known.has(key)), ...messages];
    return all.length ? { ...others, [channelURL]: all } : others;
  });

/**
 * Returns which messages of an earlier visit have never arrived (`left`), and which of this visit
 * haven't arrived yet (`open`).
 */
export function sortUnsent(earlier: readonly Unsent[], messages: readonly ChatMessage[]) {
  const known = new Set(messages.map(({ key }) => key));
  return {
    left: earlier.filter(({ key }) => !known.has(key)),
    open: messages.flatMap(({ key, text, state }) => (state === "sent" ? [] : [{ key, text }])),
  };
}

/**
 * Stores the messages that haven't arrived, in case the app is closed. `draft` holds the texts that
 * an earlier visit has left, so that their writer can send them after all. It is undefined until
 * they have been read. If `hasLostFile` is true, tell the customer once: files aren't stored.
 */
export function useUnsentMessages(channelURL: string, messages: ChatMessage[] | undefined) {
  const [earlier, setEarlier] = useState<Unsent[]>();
  /** The keys of all messages that this screen has read or stored. */
  const known = useRef(new Set<string>());
  useEffect(() => {
    void kept.read().then(({ [channelURL]: unsent = [] }) => {
      for (const { key } of unsent) known.current.add(key);
      setEarlier(unsent);
    });
  }, [channelURL]);

  const sorted = earlier && messages && sortUnsent(earlier, messages);
  const text = sorted && JSON.stringify([...sorted.left, ...sorted.open]);
  useEffect(() => {
    if (!text) return;
    const unsent = JSON.parse(text) as Unsent[];
    for (const { key } of unsent) known.current.add(key);
    void keep(channelURL, known.current, unsent);
  }, [channelURL, text]);

  return {
    draft: sorted?.left.flatMap((message) => message.text || []).join("\n"),
    hasLostFile: sorted?.left.some((message) => !message.text) ?? false,
    forgetLostFiles: useCallback(
      () => setEarlier((all) => all?.filter((message) => message.text)),
      [],
    ),
    /** Call this when the customer has sent the draft, or another text instead of it. */
    dropDraft: useCallback(() => setEarlier([]), []),
  };
}
