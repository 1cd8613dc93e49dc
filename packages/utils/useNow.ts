import { useSyncExternalStore } from "react";
import { AppState } from "react-native";

import { Settings } from "./dateTime";

const MINUTE_MS = 60_000;
export const FIVE_MINUTES_MS = 5 * MINUTE_MS;

const readers = new Set<() => void>();
let stop: (() => void) | undefined;

/** Tells all readers that the time has changed. Also call this when the clock was corrected. */
export const tellNow = () => readers.forEach((read) => read());

function start() {
  let timer: ReturnType<typeof setTimeout>;
  const waitForNextMinute = () => {
    timer = setTimeout(
      () => {
        // While the app is in the background, nobody needs the time. Readers are told when the app
        // comes back.
        if (AppState.currentState !== "background") tellNow();
        waitForNextMinute();
      },
      MINUTE_MS - (Date.now() % MINUTE_MS),
    );
  };
  waitForNextMinute();
  // Timers stop while a phone sleeps.
  const front = AppState.addEventListener("change", (state) => {
    if (state === "active") tellNow();
  });
  return () => {
    clearTimeout(timer);
    front.remove();
  };
}

/** Calls back every minute, and when the app or its tab comes to the front. */
export function subscribeToNow(onChange: () => void) {
  readers.add(onChange);
  stop ??= start();
  return () => {
    readers.delete(onChange);
    if (readers.size > 0) return;
    stop?.();
    stop = undefined;
  };
}

/** The start of the current minute, or of the current longer step, in milliseconds. */
export function getNow(stepMs = MINUTE_MS) {
  const now = Settings.now();
  return now - (now % stepMs);
}

/**
 * Returns `getNow()`, and renders again when that changes. Use this for all texts that say "now",
 * "today" or "open": phones keep an app open overnight, and a store's tablet for months.
 */
export function useNow(stepMs = MINUTE_MS) {
  return useSyncExternalStore(subscribeToNow, () => getNow(stepMs));
}
