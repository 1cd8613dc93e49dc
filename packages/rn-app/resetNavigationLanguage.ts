import { replaceLanguageInRoutes } from "@tarvik/i18n/languagePaths";
import { getLocaleData } from "@tarvik/i18n/locales";

type Route = Parameters<typeof replaceLanguageInRoutes>[0][number];

/** A navigator, or the container around all of them. */
export interface ResettableNavigation {
  getState: () => { routes: Route[] } | undefined;
  reset: (state: any) => void;
}

/** For apps whose paths don't follow the interface's language by themselves. */
export function resetNavigationLanguage(navigation: ResettableNavigation, tag: string) {
  const state = navigation.getState();
  const locale = getLocaleData(tag);
  if (!state || !locale) return;
  navigation.reset({ ...state, routes: replaceLanguageInRoutes(state.routes, locale) });
}
