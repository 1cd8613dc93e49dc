import { Config } from "@tarvik/config/config";
import { chooseLocale, getLocaleData } from "@tarvik/i18n/locales";
import { PersistencyKeys } from "@tarvik/storage/persistencyKeys";

function readStoredLocale() {
  try {
    return localStorage.getItem(PersistencyKeys.LANG_KEY);
  } catch {
    // Some browsers throw an error when people have blocked the storage.
    return null;
  }
}

/**
 * "/" leads to the search. Changing the address before the router starts costs nothing. A redirect
 * would draw the whole search a second time, and a slow phone wouldn't react meanwhile.
 */
if (location.pathname === "/") {
  const locale = chooseLocale({
    stored: readStoredLocale(),
    device: navigator.language,
    supported: Config.locales,
  });
  const { search, hash } = location;
  history.replaceState(null, "", `/${getLocaleData(locale)?.language}/s${search}${hash}`);
}
