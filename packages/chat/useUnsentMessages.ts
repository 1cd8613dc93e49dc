import { useCallback, useEffect, useState } from "react";

import { Datadog } from "@tarvik/datadog/datadog";
import { Persistency, PersistencyKeys } from "@tarvik/storage/persistency";

import type { ChatMessage } from "./types";

/** A file has no text: it isn't kept itself, only that it was to be sent. */
type Unsent = Pick<ChatMessage, "key" | "text">;
/** By channel. */
type Kept = Partial<Record<string, Unsent[]>>;

const KEY = PersistencyKeys.UNSENT_MESSAGES;

const read = async () => JSON.parse((await Persistency.getItem(KEY)) ?? "{}") as Kept;

async function keep(channelURL: string, messages: Unsent[]) {
  const { [channelURL]: _, ...others } = await read();
  const all = messages.length ? { ...others, [channelURL]: messages } : others;
  if (Object.keys(all).length) await Persistency.setItem(KEY, JSON.stringify(all));
  else await Persistency.removeItem(KEY);
}

/** What of an earlier visit has never arrived, and what of this one is still to arrive. */
export function sortUnsent(earlier: readonly Unsent[], messages: readonly ChatMessage[]) {
  const known = new Set(messages.map(({ key }) => key));
  return {
    left: earlier.filter(({ key }) => !known.has(key)),
    open: messages.flatMap(({ key, text, state }) => (state === "sent" ? [] : [{ key, text }])),
  };
}

/**
 * Keeps what the other side hasn't got when the app closes. `draft` is what an earlier visit has
 * left, to be looked at and sent by its writer; undefined while it is being read. Files are gone
 * with the app, which has to be said once.
 */
export function useUnsentMessages(channelURL: string, messages: ChatMessage[] | undefined) {
  const [earlier, setEarlier] = useState<Unsent[]>();
  useEffect(() => {
    read().then(
      (kept) => setEarlier(kept[channelURL] ?? []),
      () => setEarlier([]),
    );
  }, [channelURL]);

  const sorted = earlier && messages && sortUnsent(earlier, messages);
  const text = sorted && JSON.stringify([...sorted.left, ...sorted.open]);
  useEffect(() => {
    if (!text) return;
    keep(channelURL, JSON.parse(text) as Unsent[]).catch((error) => void Datadog.addError(error));
  }, [channelURL, text]);

  return {
    draft: sorted?.left.flatMap((message) => message.text || []).join("\n"),
    hasLostFile: sorted?.left.some((message) => !message.text) ?? false,
    forgetLostFiles: useCallback(
      () => setEarlier((all) => all?.filter((message) => message.text)),
      [],
    ),
    /** The draft was sent, or given up for something else. */
    dropDraft: useCallback(() => setEarlier([]), []),
  };
}
