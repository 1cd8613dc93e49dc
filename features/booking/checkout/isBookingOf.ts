import type { GetUserReservationsQuery } from "@/api/generated/types";
import { DateTime, toISO } from "@tarvik/utils/dateTime";

import type { Order } from "./order";

type UserReservation = NonNullable<
  NonNullable<
    NonNullable<
      NonNullable<NonNullable<GetUserReservationsQuery["user"]>["reservations"]>["edges"]
    >[number]
  >["node"]
>;

/** Whether a live reservation is of just this stay. */
export function isBookingOf(reservation: UserReservation, stay: Order["stay"]) {
  const { status, checkInDate, checkOutDate, store, bags } = reservation;
  const atStore = (text: string | null | undefined) =>
    toISO(DateTime.fromISO(text ?? "", { zone: store?.city?.timezone ?? undefined }));
  const wanted = (stay.products ?? []).reduce((sum, { quantity }) => sum + quantity, 0);
  return (
    (status === "PROCESSING" || status === "CONFIRMED") &&
    atStore(checkInDate) === stay.checkInDate &&
    atStore(checkOutDate) === stay.checkOutDate &&
    bags === wanted
  );
}
