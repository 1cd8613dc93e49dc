import { useCallback, useEffect, useRef, useState } from "react";

import type { ChatChannel, Conversation, OpenConversation } from "./types";

interface Options {
  channel: ChatChannel;
  /** The channel was deleted, or the user banned from it. */
  onGone: () => void;
}

/** A channel's messages as they come and change, and what can be done with them. */
export function useConversation({ channel, onGone }: Options) {
  const [conversation, setConversation] = useState<Conversation>();
  const [opened, setOpened] = useState<OpenConversation>();
  const [hasFailed, setHasFailed] = useState(false);
  const leave = useRef(onGone);
  useEffect(() => {
    leave.current = onGone;
  });

  useEffect(() => {
    if (hasFailed) return;
    const next = channel.open({
      onChange: setConversation,
      onFail: () => setHasFailed(true),
      onGone: () => leave.current(),
    });
    setOpened(next);
    return () => next.close();
  }, [channel, hasFailed]);

  const retry = useCallback(() => setHasFailed(false), []);
  return { conversation, opened, hasFailed, retry };
}
