import { Config } from "@tarvik/config/config";
import { chooseLocale, getLocaleData } from "@tarvik/i18n/locales";
import { PersistencyKeys } from "@tarvik/storage/persistencyKeys";

function readStoredLocale() {
  try {
    return localStorage.getItem(PersistencyKeys.LANG_KEY);
  } catch {
    // Some browsers forbid even the question.
    return null;
  }
}

/**
 * "/" leads to the search. Told before the router starts, that costs nothing; a redirect would draw
 * the whole search once more in one go, which keeps a slow phone from hearing its owner.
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
