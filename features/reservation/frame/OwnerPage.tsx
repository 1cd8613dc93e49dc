import type { ReactNode } from "react";
import { SafeAreaView } from "react-native-safe-area-context";

import type { Reservation } from "@/features/booking";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { tw } from "@tarvik/theme/tw";

import { ReservationManagementProvider } from "../ReservationManagementProvider";
import { ReservationProvider, useReservation } from "../ReservationProvider";
import { useBackToBooking } from "../useBackToBooking";

interface Props {
  children: (reservation: Reservation, goBack: () => void) => ReactNode;
}

/** A screen about a booking that only its owner may see. */
export function OwnerPage({ children }: Props) {
  const { params } = useRouteParams<{ reservationId: string }>();
  const goBack = useBackToBooking();
  return (
    <ReservationProvider reservationId={params.reservationId}>
      <ReservationManagementProvider requireAuth onGoBack={goBack}>
        <SafeAreaView style={tw`w-full flex-1 bg-white`}>
          <Content goBack={goBack}>{children}</Content>
        </SafeAreaView>
      </ReservationManagementProvider>
    </ReservationProvider>
  );
}

/**
 * Until the booking is loaded, the owner is unknown, and `ReservationManagementProvider` hides
 * this.
 */
function Content({ goBack, children }: Props & { goBack: () => void }) {
  const { reservation } = useReservation();
  return reservation ? children(reservation, goBack) : null;
}
