import type { ReaderStep } from "../reader/types";

export interface Moment {
  /** True after a press on "Complete Booking", until the outcome is known. */
  isBooking: boolean;
  readerStep: ReaderStep;
  /** Paid, but the back end hasn't confirmed it for a while. */
  isDelayed: boolean;
}

export type Leaving =
  | "atOnce"
  /**
   * The reader still waits for a card. If the guest left now, the next guest's card would pay this
   * booking.
   */
  | "whenReaderHasStopped"
  /** A card was read, and it isn't known yet whether it was charged. */
  | "notYet";

/** Says when the visit can end, whether the guest, the countdown or a crash ends it. */
export function howToLeave({ isBooking, readerStep, isDelayed }: Moment): Leaving {
  if (!isBooking || isDelayed || readerStep === "idle") return "atOnce";
  return readerStep === "charging" || readerStep === "charged" ? "notYet" : "whenReaderHasStopped";
}

interface Visit {
  moment: Moment;
  /** Abandons the current booking, and stops the reader. */
  leaveBooking: () => void;
  /** The current booking, if there is one. */
  running: Promise<unknown> | undefined;
}

/**
 * Ends the visit. Answers whether the next guest may come, at once or, if the reader has to stop
 * first, as a promise.
 */
export function leave({ moment, leaveBooking, running }: Visit): boolean | Promise<boolean> {
  const leaving = howToLeave(moment);
  if (leaving === "notYet") return false;
  leaveBooking();
  if (leaving === "atOnce" || !running) return true;
  return running.then(
    () => true,
    () => true,
  );
}
