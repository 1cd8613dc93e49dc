import { memo } from "react";
import { View } from "react-native";

import type { ChatMessage } from "@tarvik/chat/types";
import { TarvikTheme } from "@tarvik/chat/theme";
import { useICUTranslation } from "@tarvik/i18n/icuTranslator";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Avatar } from "@tarvik/rn-components/Avatar";
import { SmallPressable } from "@tarvik/rn-components/SmallPressable";
import { Caption, Paragraph2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import { DateTime, isToday, toShortTimeFormat } from "@tarvik/utils/dateTime";
import { useNow } from "@tarvik/utils/useNow";

import { Bubble } from "./Bubble";
import type { MessageRow } from "./chatRules";

const { colors, typography } = TarvikTheme;

interface Props {
  row: MessageRow;
  language: string;
  showTranslatedMessages: boolean;
  onSendAgain: (key: string) => void;
  onChoose: (message: ChatMessage) => void;
}

export const Message = memo(function Message({
  row,
  language,
  showTranslatedMessages,
  onSendAgain,
  onChoose,
}: Props) {
  const { message, isOwn, startsDay, isFirstOfGroup, isLastOfGroup } = row;
  const { sender, sentAt } = message;
  const side = isOwn ? "items-end" : "items-start";
  const senderName = !isOwn && isFirstOfGroup && sender?.name;
  return (
    <View>
      {startsDay && <DateSeparator sentAt={sentAt} />}
      <View style={tw`flex-row items-end ${isLastOfGroup ? "mb-4" : "mb-1"}`}>
        {!isOwn && (
          <View style={tw`mr-1 w-6 ${isLastOfGroup ? "mb-5" : ""}`}>
            {isLastOfGroup && sender && (
              <Avatar name={sender.name} style={tw`h-6 w-6`} textStyle={tw`text-xs`} />
            )}
          </View>
        )}
        <View style={tw`flex-1 ${side}`}>
          {senderName && (
            <Caption
              style={[typography.caption1, tw`mb-1 ml-3`, { color: colors.incoming.senderName }]}
            >
              {senderName}
            </Caption>
          )}
          <Bubble message={message} isOwn={isOwn} onChoose={onChoose} />
          {isLastOfGroup && <Status row={row} onSendAgain={onSendAgain} />}
        </View>
      </View>
      {showTranslatedMessages && !isOwn && sender && (
        <TranslatedText translation={message.translations[language]} />
      )}
    </View>
  );
});

/** Says when the message was sent, or that it is being sent, or has failed. */
function Status({ row, onSendAgain }: Pick<Props, "row" | "onSendAgain">) {
  const { t } = useTranslation();
  const { key, state, sentAt } = row.message;
  if (state === "failed") {
    return (
      <SmallPressable accessibilityRole="button" room={14} onPress={() => onSendAgain(key)}>
        <Caption style={[tw`mt-1 px-3 text-right`, { color: colors.errorText }]}>
          {t("screen.chatScreen.notSent")}
        </Caption>
      </SmallPressable>
    );
  }
  const { time } = row.isOwn ? colors.outgoing : colors.incoming;
  return (
    <Caption style={[typography.caption4, tw`mt-1 px-3`, { color: time }]}>
      {state === "sending"
        ? t("screen.chatScreen.sending")
        : toShortTimeFormat(DateTime.fromMillis(sentAt))}
    </Caption>
  );
}

function DateSeparator({ sentAt }: { sentAt: number }) {
  const { t } = useTranslation();
  // Render again as time passes: after midnight, "Today" would be wrong.
  useNow();
  const date = DateTime.fromMillis(sentAt);
  const { text, background } = colors.dateSeparator;
  return (
    <View
      style={[tw`mb-4 mt-2 self-center rounded-full px-3 py-1`, { backgroundColor: background }]}
    >
      <Caption style={[typography.caption1, { color: text }]}>
        {isToday(date)
          ? t("helper.date.today")
          : date.toLocaleStringGlobal({ weekday: "short", month: "short", day: "numeric" })}
      </Caption>
    </View>
  );
}

function TranslatedText({ translation }: { translation: string | undefined }) {
  const { t } = useICUTranslation("sendbird");
  return (
    <Paragraph2 style={[tw`mb-5 ml-10 italic`, !translation && tw`-mt-1`]}>
      {translation
        ? t("cmp.groupChannelScreen.customMessageContent.translation", { translation })
        : t("cmp.groupChannelScreen.customMessageContent.translationNotAvailable")}
    </Paragraph2>
  );
}
