import { useEffect, useState } from "react";
import * as SplashScreen from "expo-splash-screen";

import { Analytics } from "@tarvik/analytics/analytics";
import { ErrorEvents } from "@tarvik/analytics/events";
import { Datadog } from "@tarvik/datadog/datadog";
import { Persistency, PersistencyKeys } from "@tarvik/storage/persistency";
import { sleep } from "@tarvik/utils/sleep";

import { createErrorCode } from "./errorCode";
import { ScreenLoader } from "./ScreenLoader";
import { Updates } from "./updates";

const KEY = PersistencyKeys.KIOSK_CRASHES;
const PAUSES_MS = [1000, 5000, 30_000, 2 * 60_000, 10 * 60_000];
const FORGOTTEN_AFTER_MS = 60 * 60_000;

interface Props {
  error: unknown;
  resetError: () => void;
}

/**
 * Shown on a store's tablet after a crash. Guests can't repair it, so the app tries by itself, with
 * longer and longer pauses.
 */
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
      // After the first crash, just render the screens again. If that hasn't helped, restart the
      // app.
      if (crashes === 0) resetError();
      else await Updates.reloadApp();
    })();
    return () => {
      isShown = false;
    };
  }, [error, errorCode, resetError]);
  return <ScreenLoader />;
}

/**
 * Returns how many crashes there were before this one. The number is stored, because it must
 * survive a restart.
 */
async function countCrash() {
  const last = JSON.parse((await Persistency.getItem(KEY)) ?? "null") as {
    count: number;
    at: number;
  } | null;
  const count = last && Date.now() - last.at < FORGOTTEN_AFTER_MS ? last.count : 0;
  await Persistency.setItem(KEY, JSON.stringify({ count: count + 1, at: Date.now() }));
  return count;
}
