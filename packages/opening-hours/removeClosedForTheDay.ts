import type { OpeningHourException, ServerList } from "./types";

/** Leaves out what a store has closed for a single day by hand. */
export function removeClosedForTheDayOpeningHourExceptions(list: ServerList<OpeningHourException>) {
  return (list ?? []).filter((exception) => exception?.reason !== "Close for the day");
}
