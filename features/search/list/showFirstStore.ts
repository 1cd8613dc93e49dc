import type { NearbyStorageSpotsQuery } from "@/api/generated/types";
import { followStoreClock, getBasket, pictureUri } from "@/features/booking";
import { DEFAULT_LOCALE, getLocale } from "@tarvik/i18n/locales";
import { isOpenNow } from "@tarvik/opening-hours/isOpenNow";
import { formatNickname } from "@tarvik/stores/formatNickname";
import { getListQueryNodes } from "@tarvik/utils/getListQueryNodes";
import { sleep } from "@tarvik/utils/sleep";

import { askForFirstStores } from "../location/askForFirstStores";
import { findFirstChoice } from "./firstChoice";

function* readStores({ stores }: NearbyStorageSpotsQuery) {
  for (const store of getListQueryNodes(stores)) {
    yield { ...store, isLocker: store.type === "Locker", isStoreOpen: isOpenNow(store) };
  }
}

/** The list's own choice, with the dates that it will have. */
function choose(found: NearbyStorageSpotsQuery) {
  const basket = getBasket();
  const zone = getListQueryNodes(found.stores)[0]?.city?.timezone;
  const moved = zone && followStoreClock(basket, zone);
  return findFirstChoice(readStores(found), { ...basket, ...moved });
}

export type FirstStore =
  ReturnType<typeof readStores> extends Generator<infer Store> ? Store : never;

/** The list's card shows the very same picture, which the browser then has at hand. */
export const FIRST_PICTURE = { width: 690, height: 288 };

/** What the page shows before the app has drawn anything. */
export let firstStore: FirstStore | undefined;

/**
 * Puts the first store of the list into the page's frame, seconds before a slow phone has loaded
 * the app. Its list then begins with the same one.
 */
export async function showFirstStore() {
  const [, language = ""] = location.pathname.split("/");
  const answer = askForFirstStores(language);
  // The first use loads the browser's calendars: there is time for it while the answer comes.
  setTimeout(() => new Intl.DateTimeFormat());
  const found = await answer;
  const card = document.querySelector("#frame .first");
  const store = found && choose(found);
  const uuid = store?.thumbnail?.externalId;
  if (!card || !uuid) return;

  firstStore = store;
  const picture = new Image();
  picture.fetchPriority = "high";
  picture.src = pictureUri({ uuid, ...FIRST_PICTURE });
  const name = document.createElement("b");
  const { locale = DEFAULT_LOCALE } = getLocale("language", language) ?? {};
  name.textContent = formatNickname({ nickname: store.nickname ?? "", language: locale });
  card.append(picture, name);
  await picture.decode();
  // The browser takes some frames to bring it to the screen.
  await sleep(50);
}
