import { type PropsWithChildren, useCallback, useEffect, useMemo, useRef, useState } from "react";

import { createNonNullableContext } from "@tarvik/utils/createNonNullableContext";

import type { ChatConnection, ChatSettings } from "./types";

interface SendbirdValue {
  /** Absent while nobody is connected. */
  connection: ChatConnection | undefined;
  userId: string;
  hasFailed: boolean;
  retry: () => void;
}

const [SendbirdContext, useSendbird] = createNonNullableContext<SendbirdValue>("Sendbird");
export { useSendbird };

interface Props extends ChatSettings {
  nickname: string;
  isChatEnabled: boolean;
}

const loadSdk = () => import("./sdk");
/**
 * How long to wait for the user's profile, which enables the chat. If the chat is switched off,
 * that never happens, so screens must stop waiting.
 */
const PATIENCE_MS = 6000;

/** Loads the chat's code before the first connection needs it. */
export function preloadChat() {
  // If this fails, the connection loads the code again.
  loadSdk().catch(() => {});
}

/** Keeps the user connected to the chat service while this component is on the screen. */
export function SendbirdProvider({
  appId,
  customApiHost,
  customWebSocketHost,
  userId,
  nickname,
  isChatEnabled,
  getToken,
  children,
}: PropsWithChildren<Props>) {
  const [connection, setConnection] = useState<ChatConnection>();
  const [hasFailed, setHasFailed] = useState(false);
  const askForToken = useRef(getToken);
  useEffect(() => {
    askForToken.current = getToken;
  });

  const [isLate, setIsLate] = useState(false);
  useEffect(() => {
    if (isChatEnabled || isLate) return;
    const timer = setTimeout(() => setIsLate(true), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, [isChatEnabled, isLate]);

  const isWanted = isChatEnabled && Boolean(appId) && !hasFailed;
  useEffect(() => {
    if (!isWanted) return;
    let isOver = false;
    const settings = { appId, customApiHost, customWebSocketHost, userId };
    const connecting = loadSdk().then(({ connectChat }) =>
      connectChat({ ...settings, getToken: () => askForToken.current() }),
    );
    connecting.then(
      (opened) => !isOver && setConnection(opened),
      () => !isOver && setHasFailed(true),
    );
    return () => {
      isOver = true;
      setConnection(undefined);
      connecting.then((opened) => opened.disconnect()).catch(() => {});
    };
  }, [isWanted, appId, customApiHost, customWebSocketHost, userId]);

  useEffect(() => {
    // If this fails, the store sees the old name. Messages still arrive.
    connection?.setNickname(nickname).catch(() => {});
  }, [connection, nickname]);

  const retry = useCallback(() => {
    setHasFailed(false);
    setIsLate(false);
  }, []);
  const isInVain = hasFailed || !appId || (isLate && !isChatEnabled);
  const value = useMemo(
    () => ({ connection, userId, hasFailed: isInVain, retry }),
    [connection, userId, isInVain, retry],
  );
  return <SendbirdContext.Provider value={value}>{children}</SendbirdContext.Provider>;
}
