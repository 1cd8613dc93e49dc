import type { Reservation } from "@/features/booking";

/** The pictures that the customer took of the bags; none can be taken as yet. */
export function BagPictures(_: { reservation: Reservation }) {
  return null;
}
