import { ReservationStatus } from "@/api/enums";

const { Processing: _, ...decided } = ReservationStatus;
const known: string[] = Object.values(decided);

/**
 * Whether it is still open what becomes of a booking. This includes any status that this version of
 * the app doesn't know: if that counted as a failure, customers would pay for a paid booking again.
 */
export const isUndecided = (status: string | null | undefined) =>
  !status || !known.includes(status);
