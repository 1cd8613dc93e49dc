import { focusManager, onlineManager } from "@tanstack/react-query";

import type { EventProperties } from "@tarvik/analytics/types";
import { Datadog } from "@tarvik/datadog/datadog";
import { nop } from "@tarvik/utils/nop";

import { getPlaceSearch, isPlaceFound, nextSearch } from "../placeSearch";

export interface FirstSearch {
  /** The place that the route names. */
  query?: string;
  analyticsData?: EventProperties;
  shouldAskForGeolocationPermissions: boolean;
}

interface Request extends Pick<FirstSearch, "query" | "analyticsData"> {
  isPermitted: () => Promise<boolean>;
  /** Called when no place was found, before the default place is searched. */
  onFailure: () => void;
}

const isStillToFind = () => !isPlaceFound(getPlaceSearch().search);

async function findFirstPlace({ query, analyticsData, isPermitted, onFailure }: Request) {
  // All attempts share one number. So whatever people search meanwhile counts as newer than any of
  // them.
  const order = nextSearch();
  const places = getPlaceSearch();
  const options = { analyticsData, order };

  const attempts = [
    async () => query && places.searchByAddress(query, options),
    async () => {
      const [prediction] = query ? await places.getPlacesPrediction(query) : [];
      if (prediction) await places.selectRecommendation(prediction, analyticsData, order);
    },
    async () => (await isPermitted()) && places.searchByGeolocation(options),
    () => places.searchByIP(options),
  ];
  for (const attempt of attempts) {
    try {
      await attempt();
    } catch (error) {
      Datadog.logger.info("[Place search] First search goes on", { error: String(error) });
    }
    if (!isStillToFind()) return;
  }
  onFailure();
  places.searchByDefault(options);
}

let failed: Request | undefined;

/** Searches again if the first search found nothing and nobody has chosen a place since. */
export async function searchFirstPlaceAgain() {
  if (!failed) return;
  if (isStillToFind()) await searchFirstPlace({ ...failed, onFailure: nop });
  else failed = undefined;
}

onlineManager.subscribe((isOnline) => isOnline && void searchFirstPlaceAgain());
focusManager.subscribe((isFocused) => isFocused && void searchFirstPlaceAgain());

let underWay: { query: string | undefined; end: Promise<void> } | undefined;

/**
 * Searches the place that the route names, else where the device is, else the default place. Only
 * one such search runs at a time.
 */
export function searchFirstPlace(request: Request) {
  if (underWay?.query === request.query && underWay) return underWay.end;
  const own = {
    query: request.query,
    end: findFirstPlace(request).finally(() => {
      failed = isStillToFind() ? request : undefined;
      if (underWay === own) underWay = undefined;
    }),
  };
  underWay = own;
  return own.end;
}
