import { isDevelopmentHost } from "@tarvik/config/isDevelopmentHost";
import { createZustandStore, storesRestored } from "@tarvik/storage/createZustandStore";
import { Persistency, PersistencyKeys } from "@tarvik/storage/persistency";

import { Analytics } from "./analytics";
import { randomUuid } from "./randomUuid";

/** The query parameter with which a web page passes its visitor's id to the app. */
export const ANONYMOUS_ID_QUERY_PARAM = "_aid";

export function generateAnonymousId() {
  return isDevelopmentHost ? "fake_anonymous_id" : randomUuid();
}

interface AnonymousIdState {
  anonymousId: string;
  setAnonymousId: (id: string) => void;
}

/**
 * The id of this installation for analytics, flags and the back end. Any link can replace it, so it
 * must never give access to personal data.
 */
export const useAnonymousId = createZustandStore<AnonymousIdState>({
  name: "useAnonymousId",
  persistStore: { key: PersistencyKeys.ANONYMOUS_ID_STORE },
  initializer: (set) => ({
    anonymousId: generateAnonymousId(),
    setAnonymousId: (id) => {
      set({ anonymousId: id });
      void Analytics.setAnonymousId(id);
      void Analytics.identify(undefined, {});
    },
  }),
});

export const getAnonymousId = () => useAnonymousId.getState().anonymousId;

/**
 * Returns the id of earlier runs, or a new one at the first start. Set up analytics only after
 * this. Otherwise every start would count as a new person.
 */
export const restoreAnonymousId = () => restored;

const restored = restore();

async function restore() {
  await storesRestored();
  const left = await takeIdOfEventService().catch(() => null);
  if (left) useAnonymousId.getState().setAnonymousId(left);
  // Setting the id stores it. At a first start, nothing else would.
  else useAnonymousId.setState({ anonymousId: getAnonymousId() });
  return getAnonymousId();
}

/**
 * Reads the id that the event service has kept, and removes it. Otherwise it would later replace an
 * id from a link.
 */
async function takeIdOfEventService() {
  const id = await Persistency.getCookie(PersistencyKeys.ANONYMOUS_ID);
  if (id) await Persistency.removeCookie({ key: PersistencyKeys.ANONYMOUS_ID });
  return id;
}
