import { isUndecided, type Reservation, whereAreBags } from "@/features/booking";

export type View =
  | "none"
  | "completed"
  | "processing"
  | "cancellationRequested"
  | "noShow"
  | "failed"
  | "active"
  /** Not confirmed any more, with the bags still in the store, or behind a door that has reset. */
  | "bagsInside";

type State = Pick<
  Reservation,
  "status" | "checkedInAt" | "checkedOutAt" | "checkInSource" | "lockers"
>;

/** How a booking's page shows it. Only an active one may be called confirmed. */
export function pickView(
  reservation: State | null | undefined,
  openedDoors: readonly string[] = [],
): View {
  if (!reservation) return "none";
  const { status, checkedInAt, checkedOutAt } = reservation;
  const place = whereAreBags(reservation, openedDoors);
  // If the clock alone has checked in, then most who gave the booking up have their bags with them,
  // and want to read first what became of it.
  const leadsToBags = place === "inside" || (place === "unknown" && !checkedInAt);
  if (status !== "CONFIRMED" && leadsToBags) return "bagsInside";
  if (status === "CANCELLED" || (checkedInAt && checkedOutAt)) return "completed";
  if (isUndecided(status)) return "processing";
  if (status === "CANCELLATION_REQUESTED") return "cancellationRequested";
  if (status === "NO_SHOW") return "noShow";
  return status === "CONFIRMED" ? "active" : "failed";
}
