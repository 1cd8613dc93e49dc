import type { GetReservationsQuery } from "@/api/generated/types";

export type ListedReservation = NonNullable<
  NonNullable<GetReservationsQuery["reservations"]>[number]
>;

const listedStatuses = ["CONFIRMED", "CANCELLED", "CANCELLATION_REQUESTED", "NO_SHOW"];

/** Whether the bags are back, but no review is written yet. */
export const awaitsReview = ({ status, checkedOutAt, review }: ListedReservation) =>
  Boolean(checkedOutAt && review && !review.completedAt) &&
  status !== "CANCELLED" &&
  status !== "CANCELLATION_REQUESTED";

const dropOffOf = ({ checkedInAt, checkInDate }: ListedReservation) =>
  Date.parse(checkedInAt ?? checkInDate ?? "") || 0;

/** Lists each booking that was once confirmed, the latest drop-off first. */
export const toListedReservations = (reservations: ListedReservation[]) =>
  reservations
    .filter(({ id }, index) => reservations.findIndex((other) => other.id === id) === index)
    .filter(({ status }) => status && listedStatuses.includes(status))
    .sort((one, other) => dropOffOf(other) - dropOffOf(one));
