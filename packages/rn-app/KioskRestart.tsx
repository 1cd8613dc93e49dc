import { useEffect, useState } from "react";
import * as SplashScreen from "expo-splash-screen";

import { Analytics } from "@tarvik/analytics/analytics";
import { ErrorEvents } from "@tarvik/analytics/events";
import { Datadog } from "@tarvik/datadog/datadog";
import { Persistency } from "@tarvik/storage/persistency";
import { sleep } from "@tarvik/utils/sleep";

import { createErrorCode } from "./errorCode";
import { ScreenLoader } from "./ScreenLoader";
import { Updates } from "./updates";

const KEY = "kiosk_crashes";
const PAUSES_MS = [1000, 5000, 30_000, 2 * 60_000, 10 * 60_000];
const FORGOTTEN_AFTER_MS = 60 * 60_000;

interface Props {
  error: unknown;
  resetError: () => void;
}

/** Guests at a store's tablet can't repair it: it tries by itself, ever more seldom. */
export function KioskRestart({ error, resetError }: Props) {
  const [errorCode] = useState(() => createErrorCode());
  useEffect(() => {
    SplashScreen.hideAsync().catch(() => {});
    Datadog.addError(error, { errorBoundary: { errorCode } });
    Analytics.track(ErrorEvents.ErrorBoundary, { transaction_id: errorCode });
    let isShown = true;
    void (async () => {
      const crashes = await countCrash().catch(() => 0);
      await sleep(PAUSES_MS[crashes] ?? PAUSES_MS.at(-1) ?? 0);
      if (!isShown) return;
      // The first time new screens will do; what is broken for longer needs a new start.
      if (crashes === 0) resetError();
      else await Updates.reloadApp();
    })();
    return () => {
      isShown = false;
    };
  }, [error, errorCode, resetError]);
  return <ScreenLoader />;
}

/** How many went before this one; a restart doesn't make them undone. */
async function countCrash() {
  const last = JSON.parse((await Persistency.getItem(KEY)) ?? "null") as {
    count: number;
    at: number;
  } | null;
  const count = last && Date.now() - last.at < FORGOTTEN_AFTER_MS ? last.count : 0;
  await Persistency.setItem(KEY, JSON.stringify({ count: count + 1, at: Date.now() }));
  return count;
}
