import * as Brightness from "expo-brightness";
import { useEffect } from "react";

import { Datadog } from "@tarvik/datadog/datadog";

/**
 * Each change waits for the one before. Otherwise a late "bright" could come after the code is
 * gone.
 */
let lastChange = Promise.resolve();
let shownCodes = 0;

function followCodes() {
  if (process.env.EXPO_OS === "web") return;
  lastChange = lastChange
    .then(() =>
      shownCodes > 0 ? Brightness.setBrightnessAsync(1) : Brightness.restoreSystemBrightnessAsync(),
    )
    .catch((error) => void Datadog.addError(error));
}

/**
 * Makes the screen as bright as possible while a code is shown. This only concerns the app's own
 * window: in other apps, the system uses its own setting.
 */
export function useBrightScreen(isShown: boolean) {
  useEffect(() => {
    if (!isShown) return;
    shownCodes += 1;
    followCodes();
    return () => {
      shownCodes -= 1;
      followCodes();
    };
  }, [isShown]);
}
