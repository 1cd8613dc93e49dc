import { replaceLanguageInRoutes } from "@tarvik/i18n/languagePaths";
import { getLocaleData } from "@tarvik/i18n/locales";

type Route = Parameters<typeof replaceLanguageInRoutes>[0][number];

/** A navigator, or the container around all of them. */
export interface ResettableNavigation {
  getState: () => { routes: Route[] } | undefined;
  reset: (state: any) => void;
}

/** Puts another language into the paths of an app that has no file-based routes. */
export function resetNavigationLanguage(navigation: ResettableNavigation, tag: string) {
  const state = navigation.getState();
  const locale = getLocaleData(tag);
  if (!state || !locale) return;
  navigation.reset({ ...state, routes: replaceLanguageInRoutes(state.routes, locale) });
}
