import { SharedInteractionEvents } from "@tarvik/analytics/events";
import { Analytics } from "@tarvik/analytics/analytics";
import { useLocale, useTranslation } from "@tarvik/i18n/useTranslation";
import { ScreenHeader } from "@tarvik/rn-components/ScreenHeader";
import { SmallPressable } from "@tarvik/rn-components/SmallPressable";
import { Label2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import { useIsCompact } from "@tarvik/theme/useIsCompact";

interface Props {
  onGoBack: () => void;
  reservationCode: string | null | undefined;
  canTranslate: boolean;
  showTranslatedMessages: boolean;
  onToggleTranslations: (isOn: boolean) => void;
}

export function Header({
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
  return (
    <ScreenHeader
      size={isCompact ? "xs" : "sm"}
      innerViewStyle={tw`max-w-[512px]`}
      onGoBack={onGoBack}
      breadcrumbStep={[
        { name: t("screen.chatScreen.search") },
        { name: t("screen.chatScreen.menu") },
        { name: t("screen.chatScreen.MessageStore"), active: true },
      ]}
      title={t("screen.chatScreen.title")}
      text={reservationCode && t("screen.chatScreen.description", { reservationCode })}
      extra={
        reservationCode &&
        canTranslate && (
          <SmallPressable
            accessibilityRole="button"
            room={12}
            onPress={toggle}
            style={tw`mt-3 self-start`}
          >
            <Label2 style={tw`text-primary`}>
              {showTranslatedMessages
                ? t("screen.chatScreen.seeOriginal")
                : t("screen.chatScreen.translateConversation")}
            </Label2>
          </SmallPressable>
        )
      }
    />
  );
}
