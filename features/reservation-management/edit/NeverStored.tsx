import { Pressable } from "react-native";

import { useReservationSupport } from "@/features/reservation";
import { Trans } from "@tarvik/i18n/Trans";
import { hasSupport } from "@tarvik/intercom/support";
import { AlertBanner } from "@tarvik/rn-components/AlertBanner";
import { Text } from "@tarvik/rn-components/Text";
import { tw } from "@tarvik/theme/tw";

/**
 * Leads to a person if only the clock says that the bags are in. The app can't tell a customer who
 * never came from one who wants another day, and would charge both.
 */
export function NeverStored({ reservationId }: { reservationId: string }) {
  const { createConversation } = useReservationSupport(reservationId);
  if (!hasSupport()) return null;
  return (
    <AlertBanner
      as={Pressable}
      role="link"
      onPress={() => void createConversation()}
      viewStyle={tw`p-3`}
      message={
        <Trans
          i18nKey="cmp.editBookingModal.components.content.neverStored"
          components={{ support: <Text style={tw`font-semibold text-primary`} /> }}
        />
      }
    />
  );
}
