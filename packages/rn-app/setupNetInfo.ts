import NetInfo from "@react-native-community/netinfo";
import { onlineManager } from "@tanstack/react-query";

import { useKioskStore } from "@tarvik/kiosk/useKioskStore";

const EVERY_MINUTE = 60_000;
const EVERY_FIVE_MINUTES = 300_000;
const EVERY_HOUR = 3_600_000;

/**
 * Finds out whether the app is online by asking the back end. After a 403, it doesn't ask again.
 */
export function setupNetInfo({ reachabilityUrl }: { reachabilityUrl: string }) {
  let mayAsk = true;
  NetInfo.configure({
    reachabilityUrl,
    reachabilityTest: async (response) => {
      if (response.status === 403) mayAsk = false;
      return response.status === 200;
    },
    reachabilityShouldRun: () => mayAsk,
    reachabilityShortTimeout: EVERY_MINUTE,
    // Kiosks run day and night, so they ask less often.
    reachabilityLongTimeout: useKioskStore.getState().enabled ? EVERY_HOUR : EVERY_FIVE_MINUTES,
  });
  // In a browser, the query cache notices by itself when the network is back. On a phone, tell it,
  // so that it reloads what is in use.
  if (process.env.EXPO_OS !== "web") {
    NetInfo.addEventListener(({ isConnected }) => onlineManager.setOnline(isConnected !== false));
  }
}
