import { onlineManager } from "@tanstack/react-query";
import { useEffect, useMemo, useRef, useState, useSyncExternalStore } from "react";
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  Platform,
  ScrollView,
  View,
  type ViewStyle,
} from "react-native";

import { useSendbird } from "@tarvik/chat/SendbirdProvider";
import type { ChatMessage, Conversation } from "@tarvik/chat/types";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { HandOverIllustration } from "@tarvik/rn-components/illustrations/HandOverIllustration";
import { Loader } from "@tarvik/rn-components/Loader";
import { State } from "@tarvik/rn-components/State";
import { tw } from "@tarvik/theme/tw";

import { toRows } from "./chatRules";
import { Message } from "./Message";

interface Props {
  conversation: Conversation;
  language: string;
  showTranslatedMessages: boolean;
  onLoadEarlier: () => Promise<void>;
  onSendAgain: (key: string) => void;
  onChoose: (message: ChatMessage) => void;
}

/** A reader who is no further than this from an edge counts as being there. */
const EDGE = 80;
const isWeb = Platform.OS === "web";
// Some browsers keep the place when messages are added above, but not in every list. `keepPlace`
// does it, so the browser must not do it as well.
const ownAnchor = isWeb && ({ overflowAnchor: "none" } as ViewStyle);

/** Stays at the newest message until the reader scrolls away from it. */
export function MessageList({
  conversation: { messages, hasEarlier },
  language,
  showTranslatedMessages,
  onLoadEarlier,
  onSendAgain,
  onChoose,
}: Props) {
  const { t } = useTranslation();
  const { userId } = useSendbird();
  const rows = useMemo(() => toRows(messages, userId), [messages, userId]);
  const list = useRef<ScrollView>(null);
  const place = useRef({ isAtEnd: true, offset: 0, height: 0, firstKey: "" });
  const [isLoading, setIsLoading] = useState(false);
  const isOnline = useSyncExternalStore(
    (tell) => onlineManager.subscribe(tell),
    () => onlineManager.isOnline(),
  );

  const showEnd = () => list.current?.scrollToEnd({ animated: false });
  const last = rows.at(-1);
  const ownLastKey = last?.isOwn ? last.message.key : undefined;
  useEffect(() => {
    // Show customers the message that they have just written, wherever they were reading.
    if (!ownLastKey) return;
    place.current.isAtEnd = true;
    showEnd();
  }, [ownLastKey]);

  async function loadEarlier() {
    setIsLoading(true);
    // If it fails, scrolling to the top again asks once more.
    await onLoadEarlier().catch(() => {});
    setIsLoading(false);
  }

  function follow({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
    const rest = contentSize.height - layoutMeasurement.height - contentOffset.y;
    Object.assign(place.current, { isAtEnd: rest < EDGE, offset: contentOffset.y });
    if (hasEarlier && !isLoading && contentOffset.y < EDGE) void loadEarlier();
  }

  function keepPlace(height: number) {
    const { isAtEnd, offset, height: former, firstKey } = place.current;
    const currentKey = messages[0]?.key ?? "";
    if (isAtEnd) showEnd();
    else if (isWeb && firstKey !== currentKey) {
      list.current?.scrollTo({ y: offset + height - former, animated: false });
    }
    Object.assign(place.current, { height, firstKey: currentKey });
  }

  if (rows.length === 0) {
    return (
      <ScrollView
        // Without a key of its own, React would turn this view into the list below. In browsers, the
        // list's `ref` would then stay empty, and nothing would scroll to new messages.
        key="empty"
        contentContainerStyle={tw`grow justify-center px-5 py-6`}
      >
        <State illustration={<HandOverIllustration />} text={t("screen.chatScreen.empty")} />
      </ScrollView>
    );
  }
  return (
    <ScrollView
      ref={list}
      style={[tw`flex-1`, ownAnchor]}
      // Without a network, a note covers the end of the list.
      contentContainerStyle={tw`grow justify-end px-5 pt-4 ${isOnline ? "pb-4" : "pb-24"}`}
      keyboardShouldPersistTaps="handled"
      maintainVisibleContentPosition={{ minIndexForVisible: 1 }}
      scrollEventThrottle={100}
      onScroll={follow}
      onLayout={() => place.current.isAtEnd && showEnd()}
      onContentSizeChange={(_, height) => keepPlace(height)}
    >
      {isLoading && <Loader size={24} />}
      <View role="log" accessibilityLiveRegion="polite">
        {rows.map((row) => (
          <Message
            key={row.message.key}
            row={row}
            language={language}
            showTranslatedMessages={showTranslatedMessages}
            onSendAgain={onSendAgain}
            onChoose={onChoose}
          />
        ))}
      </View>
    </ScrollView>
  );
}
