import { isDevelopmentHost } from "@tarvik/config/isDevelopmentHost";
import { createZustandStore, storesRestored } from "@tarvik/storage/createZustandStore";
import { Persistency, PersistencyKeys } from "@tarvik/storage/persistency";

import { Analytics } from "./analytics";
import { randomUuid } from "./randomUuid";

/** The query parameter by which a web page hands its visitor's id on to the app. */
export const ANONYMOUS_ID_QUERY_PARAM = "_aid";

export function generateAnonymousId() {
  return isDevelopmentHost ? "fake_anonymous_id" : randomUuid();
}

interface AnonymousIdState {
  anonymousId: string;
  setAnonymousId: (id: string) => void;
}

/**
 * Names this installation to analytics, flags and the back end. A link can replace it, so
 * it must never open anything personal.
 */
export const useAnonymousId = createZustandStore<AnonymousIdState>({
  name: "useAnonymousId",
  persistStore: { key: "anonymous-id" },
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
 * Answers the id of earlier runs, or the new one of a first start. Analytics may only be set
 * up after this: before it, every start would count as a new person.
 */
export const restoreAnonymousId = () => restored;

const restored = restore();

async function restore() {
  await storesRestored();
  const left = await takeIdOfEventService().catch(() => null);
  if (left) useAnonymousId.getState().setAnonymousId(left);
  // A first start's id is written by this alone, since nothing has changed it yet.
  else useAnonymousId.setState({ anonymousId: getAnonymousId() });
  return getAnonymousId();
}

/** Taken once, so that it can't undo an id that a link brings later. */
async function takeIdOfEventService() {
  const id = await Persistency.getCookie(PersistencyKeys.ANONYMOUS_ID);
  if (id) await Persistency.removeCookie({ key: PersistencyKeys.ANONYMOUS_ID });
  return id;
}
