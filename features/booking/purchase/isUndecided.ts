import { ReservationStatus } from "@/api/enums";

const { Processing: _, ...decided } = ReservationStatus;
const known: string[] = Object.values(decided);

/**
 * Whether nobody can tell yet what becomes of a booking. A status that this version doesn't know
 * is none: taken for a failure, it would have a paid booking paid again.
 */
export const isUndecided = (status: string | null | undefined) =>
  !status || !known.includes(status);
