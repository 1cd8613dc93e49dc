import { View } from "react-native";

import type { Reservation } from "@/features/booking";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Text } from "@tarvik/rn-components/Text";
import { Paragraph2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

/** What the customer shows or says at the counter: readable from there. */
export function ReservationCode({ reservation }: { reservation: Reservation }) {
  const { t } = useTranslation();
  const { reservationCode } = reservation;
  if (!reservationCode) return null;
  return (
    <View style={tw`items-center rounded-xl bg-primary-100 px-5 py-4`}>
      <Paragraph2 style={tw`text-neutral-900`}>
        {t("screens.bookingDetails.components.bookingInfo.bookingCode")}
      </Paragraph2>
      <Text
        selectable
        // Letter by letter: read as a word it helps nobody.
        accessibilityLabel={[...reservationCode].join(" ")}
        style={[tw`mt-1 font-bold text-black`, { fontSize: 40, lineHeight: 48, letterSpacing: 4 }]}
      >
        {reservationCode}
      </Text>
    </View>
  );
}
