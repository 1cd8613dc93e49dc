import { focusManager, onlineManager } from "@tanstack/react-query";

import type { FirstSearch } from "@/features/booking";
import { Datadog } from "@tarvik/datadog/datadog";
import { nop } from "@tarvik/utils/nop";

import {
  getPlaceSearch,
  isDefaultPlaceSearch,
  isInitialPlaceSearch,
  nextSearch,
} from "../places/placeSearch";

interface Request extends Pick<FirstSearch, "query" | "analyticsData"> {
  isPermitted: () => Promise<boolean>;
  /** Nothing was found: the default place follows. */
  onFailure: () => void;
}

/** The default place stands for none: it keeps a traveller's own only until that is found. */
function isStillToFind() {
  const { search } = getPlaceSearch();
  return isInitialPlaceSearch(search) || isDefaultPlaceSearch(search);
}

async function findFirstPlace({ query, analyticsData, isPermitted, onFailure }: Request) {
  // One number for all attempts: what the customer searches meanwhile is newer than each of them.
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

/** Looks once more where the first search found nothing and nobody has chosen a place since. */
export async function searchFirstPlaceAgain() {
  if (!failed) return;
  if (isStillToFind()) await searchFirstPlace({ ...failed, onFailure: nop });
  else failed = undefined;
}

onlineManager.subscribe((isOnline) => isOnline && void searchFirstPlaceAgain());
focusManager.subscribe((isFocused) => isFocused && void searchFirstPlaceAgain());

let underWay: { query: string | undefined; end: Promise<void> } | undefined;

/** From the place that the route names down to the default one. One runs at a time. */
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
