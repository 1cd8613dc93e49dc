import { isUndecided, type Reservation } from "@/features/booking";

export type View =
  "none" | "completed" | "processing" | "cancellationRequested" | "noShow" | "failed" | "active";

type State = Pick<Reservation, "status" | "checkedInAt" | "checkedOutAt">;

/** How a booking's page shows it. Only an active one may be called confirmed. */
export function pickView(reservation: State | null | undefined): View {
  if (!reservation) return "none";
  const { status, checkedInAt, checkedOutAt } = reservation;
  if (status === "CANCELLED" || (checkedInAt && checkedOutAt)) return "completed";
  if (isUndecided(status)) return "processing";
  if (status === "CANCELLATION_REQUESTED") return "cancellationRequested";
  if (status === "NO_SHOW") return "noShow";
  return status === "CONFIRMED" ? "active" : "failed";
}
