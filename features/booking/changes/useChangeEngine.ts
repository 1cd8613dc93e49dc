import { useEffect } from "react";

import { endOffer } from "../purchase/replacedBooking";
import type { Change, Outcome } from "./changeEngine";

// Load this code only when it may be needed, so that the app starts faster.
const load = () => import("./appChangeEngine");

async function makeChange<Terms, Answer>(
  change: Change<Terms, Answer>,
): Promise<Outcome<Terms, Answer>> {
  const loaded = await load().catch((error: unknown) => ({ error }));
  if ("error" in loaded) return { kind: "unreachable", error: loaded.error };
  return loaded.changeEngine.change(change);
}

const engine = { change: makeChange };

/** Use only this to change a booking. The code for it loads while the customer reads the screen. */
export function useChangeEngine() {
  useEffect(() => void load().catch(() => {}), []);
  return engine;
}

/** Cancels the bookings that new ones have replaced. Also returns those for which it's too late. */
export async function settleReplacedBookings() {
  const { replacedBookings } = await load();
  const settled = await replacedBookings.settle();
  for (const { replaced } of settled.done) endOffer(replaced);
  return settled;
}
