import { Datadog } from "@tarvik/datadog/datadog";
import { Settings } from "@tarvik/utils/dateTime";

import type { Reservation } from "../reservation";
import { createGuestMemories } from "./guestMemories";
import { findRecord } from "./isBookingOf";
import { endOffer, useReplacedBooking } from "./replacedBooking";
import { createUnfinishedBookings } from "./unfinishedBookings";

// These aren't in `appBookingFlow.ts`, because the first page reads them, and shouldn't load all the
// code that pays.

const clocks = {
  now: Date.now,
  // `checkClock` corrects the app's time by the back end's.
  trueNow: () => Settings.now(),
  steadyNow: () => performance.now(),
};

export const unfinishedBookings = createUnfinishedBookings(clocks);

export const guestMemories = createGuestMemories({
  ...clocks,
  later: (ms, step) => void setTimeout(step, ms),
  report: (error) => void Datadog.addError(error),
});

/**
 * Call this once the customer has seen on the booking's page how it ended. From then on, a press on
 * a pay button makes a new booking instead of leading to this one.
 */
export async function markBookingSeen(seen: Reservation) {
  for (const memory of [unfinishedBookings, ...guestMemories.all()]) {
    const booking = findRecord(await memory.list(), seen);
    if (!booking || booking.seenAt) continue;
    await memory.keep({
      ...booking,
      reservation: { id: seen.id },
      seenAt: Date.now(),
      isGivenUp: seen.status === "FAILED" || seen.status === "TIMED_OUT",
    });
    if (!booking.replaces) continue;
    endOffer(booking.replaces);
    useReplacedBooking.setState({ changedAt: Date.now() });
  }
}
