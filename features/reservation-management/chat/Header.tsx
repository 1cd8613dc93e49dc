import Languages from "lucide-react-native/icons/languages";
import { View } from "react-native";

import { SharedInteractionEvents } from "@tarvik/analytics/events";
import { Analytics } from "@tarvik/analytics/analytics";
import { useLocale, useTranslation } from "@tarvik/i18n/useTranslation";
import { ScreenHeader } from "@tarvik/rn-components/ScreenHeader";
import { SmallPressable } from "@tarvik/rn-components/SmallPressable";
import { Label2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import { useIsCompact } from "@tarvik/theme/useIsCompact";

interface Props {
  /** Shows only the back button, the title and the translation, to leave room for the messages. */
  isShort: boolean;
  onFullHeight: (height: number) => void;
  onGoBack: () => void;
  reservationCode: string | null | undefined;
  canTranslate: boolean;
  showTranslatedMessages: boolean;
  onToggleTranslations: (isOn: boolean) => void;
}

export function Header({
  isShort,
  onFullHeight,
  onGoBack,
  reservationCode,
  canTranslate,
  showTranslatedMessages,
  onToggleTranslations,
}: Props) {
  const { t } = useTranslation();
  const { language } = useLocale();
  const isCompact = useIsCompact();

  const toggle = () => {
    const toggled = !showTranslatedMessages;
    Analytics.track(SharedInteractionEvents.TranslateConversationPressed, { language, toggled });
    onToggleTranslations(toggled);
  };
  const title = t("screen.chatScreen.title");
  const hasToggle = Boolean(reservationCode) && canTranslate;
  const toggleText = showTranslatedMessages
    ? t("screen.chatScreen.seeOriginal")
    : t("screen.chatScreen.translateConversation");
  if (isShort && isCompact) {
    return (
      <ScreenHeader
        size="xs"
        onGoBack={onGoBack}
        center={<Label2 style={tw`text-center text-black`}>{title}</Label2>}
        right={
          hasToggle && (
            <SmallPressable
              accessibilityRole="button"
              accessibilityLabel={toggleText}
              room={10}
              onPress={toggle}
            >
              <Languages {...tw`h-6 w-6 text-primary`} />
            </SmallPressable>
          )
        }
      />
    );
  }
  return (
    <View onLayout={({ nativeEvent }) => onFullHeight(nativeEvent.layout.height)}>
      <ScreenHeader
        size={isCompact ? "xs" : "sm"}
        innerViewStyle={tw`max-w-[512px]`}
        onGoBack={onGoBack}
        breadcrumbStep={[
          { name: t("screen.chatScreen.search") },
          { name: t("screen.chatScreen.menu") },
          { name: t("screen.chatScreen.MessageStore"), active: true },
        ]}
        title={title}
        text={reservationCode && t("screen.chatScreen.description", { reservationCode })}
        extra={
          hasToggle && (
            <SmallPressable
              accessibilityRole="button"
              room={12}
              onPress={toggle}
              style={tw`mt-3 self-start`}
            >
              <Label2 style={tw`text-primary`}>{toggleText}</Label2>
            </SmallPressable>
          )
        }
      />
    </View>
  );
}
