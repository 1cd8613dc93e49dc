import { Pressable, View } from "react-native";
import type { LucideIcon } from "lucide-react-native";
import Luggage from "lucide-react-native/icons/luggage";
import MessageCircle from "lucide-react-native/icons/message-circle";

import { isLocker, useFirstActiveReservation } from "@/features/booking";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { Label1, Paragraph2 } from "@tarvik/rn-components/typography";
import { useStoreNickname } from "@tarvik/stores/storeNickname";
import { theme } from "@tarvik/theme/theme";
import { tw } from "@tarvik/theme/tw";

interface BannerProps {
  Icon: LucideIcon;
  title: string;
  body?: string;
  onPress: () => void;
  testID: string;
}

function Banner({ Icon, title, body, onPress, testID }: BannerProps) {
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      style={({ pressed }) =>
        tw`w-full flex-row items-center gap-3 rounded-xl px-4 py-3 shadow-lg ${pressed ? "bg-neutral-100" : "bg-white"}`
      }
      testID={testID}
    >
      <Icon color={theme.color("primary")} size={22} style={tw`shrink-0`} />
      <View style={tw`shrink`}>
        <Label1 numberOfLines={1} style={tw`text-black`}>
          {title}
        </Label1>
        {body && (
          <Paragraph2 numberOfLines={2} style={tw`text-neutral-800`}>
            {body}
          </Paragraph2>
        )}
      </View>
    </Pressable>
  );
}

type ActiveReservation = NonNullable<ReturnType<typeof useFirstActiveReservation>["reservation"]>;

/** Leads to the current booking, or to the next one. */
export function ActiveReservationBanner({ reservation }: { reservation: ActiveReservation }) {
  const { t } = useTranslation();
  const navigation = useMainNavigation();
  const { id, bags, checkedInAt, checkInMethod, store } = reservation;
  const nickname = useStoreNickname({ store, productSuffix: "LUGGAGE_STORAGE" });
  const values = { count: bags ?? 0, nickname };
  return (
    <Banner
      body={
        isLocker(checkInMethod)
          ? t("cmp.activeReservationBanner.bodyLocker", values)
          : t("cmp.activeReservationBanner.body", values)
      }
      Icon={Luggage}
      onPress={() => navigation.navigate(AppRoute.Confirmation, { reservationId: id ?? "" })}
      testID="active-reservation-banner"
      title={
        checkedInAt
          ? t("cmp.activeReservationBanner.currentReservation2")
          : t("cmp.activeReservationBanner.upcomingReservation2")
      }
    />
  );
}

export function ActiveReservationChatsBanner({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation();
  return (
    <Banner
      Icon={MessageCircle}
      onPress={onPress}
      testID="active-reservation-chats-banner"
      title={t("cmp.activeReservationChatsBanner.viewYourChat")}
    />
  );
}
