import { isUndecided, type Reservation } from "@/features/booking";
import { areBagsInside } from "@/features/reservation";

export type View =
  | "none"
  | "completed"
  | "processing"
  | "cancellationRequested"
  | "noShow"
  | "failed"
  | "active"
  /** Not confirmed any more, with the bags still in the store. */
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
  if (status !== "CONFIRMED" && areBagsInside(reservation, openedDoors)) return "bagsInside";
  if (status === "CANCELLED" || (checkedInAt && checkedOutAt)) return "completed";
  if (isUndecided(status)) return "processing";
  if (status === "CANCELLATION_REQUESTED") return "cancellationRequested";
  if (status === "NO_SHOW") return "noShow";
  return status === "CONFIRMED" ? "active" : "failed";
}
