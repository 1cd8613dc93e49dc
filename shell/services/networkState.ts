import NetInfo from "@react-native-community/netinfo";

const EVERY_MINUTE = 60_000;
const EVERY_FIVE_MINUTES = 300_000;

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
    reachabilityLongTimeout: EVERY_FIVE_MINUTES,
  });
}
