import { isLocker, type Reservation } from "@/features/booking";

import { getPendingDirectPaymentAmount } from "../reservationHelpers";
import { ReservationSummaryList } from "./ReservationSummaryList";
import {
  Bags,
  DirectPaymentsInstructions,
  Lockers,
  ReservationDates,
  StoreDirections,
  StoreLocation,
} from "./summaryRows";

/** Sums up a booking in a few lines: where, when and what. */
export function ReservationDetails({ reservation }: { reservation: Reservation }) {
  const row = { reservation };
  if (isLocker(reservation.checkInMethod)) {
    return (
      <ReservationSummaryList>
        <ReservationDates {...row} />
        <Lockers {...row} />
        <StoreLocation {...row} />
        {reservation.store?.directions ? <StoreDirections {...row} /> : null}
      </ReservationSummaryList>
    );
  }
  const isToPay = Boolean(getPendingDirectPaymentAmount(reservation) && reservation.currency);
  return (
    <ReservationSummaryList>
      {isToPay ? <DirectPaymentsInstructions {...row} /> : <StoreLocation {...row} />}
      <ReservationDates {...row} />
      <Bags {...row} />
    </ReservationSummaryList>
  );
}
