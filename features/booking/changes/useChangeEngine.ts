import { useEffect } from "react";

import type { Change, Outcome } from "./changeEngine";
import { endOffer } from "./replacedBooking";

// Changes are for later: their code is no part of the app's first load.
const load = () => import("./appChangeEngine");

async function change<Terms, Answer>(wish: Change<Terms, Answer>): Promise<Outcome<Terms, Answer>> {
  const loaded = await load().catch((error: unknown) => ({ error }));
  if ("error" in loaded) return { kind: "unreachable", error: loaded.error };
  return loaded.changeEngine.change(wish);
}

const engine = { change };

/** The one way to change a booking. Its code comes while the screen is being read. */
export function useChangeEngine() {
  useEffect(() => void load().catch(() => {}), []);
  return engine;
}

/** Gives up what new bookings have replaced; answers also with those for which it is too late. */
export async function settleReplacedBookings() {
  const { replacedBookings } = await load();
  const settled = await replacedBookings.settle();
  for (const { replaced } of settled.done) endOffer(replaced);
  return settled;
}
