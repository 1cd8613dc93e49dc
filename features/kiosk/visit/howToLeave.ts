import type { ReaderStep } from "../reader/types";

export interface Moment {
  /** From the press on "Complete Booking" until its end is known. */
  isBooking: boolean;
  readerStep: ReaderStep;
  /** Paid, but the back end takes long to say so. */
  isDelayed: boolean;
}

export type Leaving =
  | "atOnce"
  /** The reader still holds out its hand: the next guest's card would pay this booking. */
  | "whenReaderHasStopped"
  /** A card has been read, and nobody knows yet what became of the money. */
  | "notYet";

/** What it takes to leave, whoever wants it: the guest, the countdown or a crash. */
export function howToLeave({ isBooking, readerStep, isDelayed }: Moment): Leaving {
  if (!isBooking || isDelayed || readerStep === "idle") return "atOnce";
  return readerStep === "charging" || readerStep === "charged" ? "notYet" : "whenReaderHasStopped";
}

interface Visit {
  moment: Moment;
  /** Leaves the booking under way, and with it the reader. */
  leaveBooking: () => void;
  /** That booking, if there is one. */
  running: Promise<unknown> | undefined;
}

/** Whether the next guest may come: mostly at once, else when the answer resolves. */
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
