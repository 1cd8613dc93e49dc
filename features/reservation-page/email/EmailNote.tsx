import { View } from "react-native";

import type { Reservation } from "@/features/booking";
import { useReservationManagement } from "@/features/reservation";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { SmallPressable } from "@tarvik/rn-components/SmallPressable";
import { Label2, Paragraph2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

interface Props {
  reservation: Reservation;
  /** The key under which the texts are. */
  at: "screens.bookingConfirmed" | "screens.bookingDetails.components.downloadAppDesktop";
}

/** Tells the owner where the confirmation was sent, and leads to sending it elsewhere. */
export function EmailNote({ reservation, at }: Props) {
  const { t } = useTranslation();
  const navigation = useMainNavigation();
  const { isReservationOwner } = useReservationManagement();
  const { id, confirmationEmailSentTo, user } = reservation;
  const email = confirmationEmailSentTo ?? user?.email;
  if (isReservationOwner === false) return null;

  const { texts, action } = email
    ? { texts: t(`${at}.emailSentTo`, { email }), action: t(`${at}.emailSentToCta`) }
    : { texts: t(`${at}.enterEmail`), action: t(`${at}.enterEmailCta`) };
  return (
    // Until the app knows who is looking, it reserves the room for the email, but doesn't show it.
    <View style={tw`min-h-11 items-center justify-center gap-0.5`}>
      {isReservationOwner && (
        <>
          <Paragraph2 style={tw`w-full text-center text-neutral-800`}>{texts}</Paragraph2>
          <SmallPressable
            accessibilityRole="link"
            room={12}
            onPress={() =>
              navigation.navigate(AppRoute.UpdateReservationEmail, { reservationId: id })
            }
          >
            <Label2 style={tw`text-center text-primary`}>{action}</Label2>
          </SmallPressable>
        </>
      )}
    </View>
  );
}
