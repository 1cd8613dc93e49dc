import * as Brightness from "expo-brightness";
import { useEffect } from "react";

import { Datadog } from "@tarvik/datadog/datadog";

/** Changes follow one another, so that a late "bright" never outlives its code. */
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
 * The brightest screen while a code is to be scanned from it. It only concerns the app's own
 * window: the system goes by its own setting again as soon as another app is in front.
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
