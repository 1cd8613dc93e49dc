import NetInfo from "@react-native-community/netinfo";
import { onlineManager } from "@tanstack/react-query";

import { useKioskStore } from "@tarvik/kiosk/useKioskStore";

const EVERY_MINUTE = 60_000;
const EVERY_FIVE_MINUTES = 300_000;
const EVERY_HOUR = 3_600_000;

/** Tells "online" by the back end's own answer. A 403 means that asking again is unwelcome. */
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
    // A store's tablet idles day and night.
    reachabilityLongTimeout: useKioskStore.getState().enabled ? EVERY_HOUR : EVERY_FIVE_MINUTES,
  });
  // Browsers tell the query cache themselves. After a tunnel it reads again what is in use.
  if (process.env.EXPO_OS !== "web") {
    NetInfo.addEventListener(({ isConnected }) => onlineManager.setOnline(isConnected !== false));
  }
}
