import { DEFAULT_LANGUAGE, type LocaleData, LOCALES } from "./locales";

/** Sets the language segment of a path; English paths have none. */
export function replaceLanguageInPath({
  path,
  locale,
  baseUrl = "",
}: {
  path: string;
  locale: Pick<LocaleData, "language">;
  baseUrl?: string;
}): string {
  const hasLanguage = Object.values(LOCALES).some(({ language }) =>
    path.startsWith(`/${language}/`),
  );
  const rest = hasLanguage ? path.slice("/en".length) : path;
  return locale.language === DEFAULT_LANGUAGE
    ? `${baseUrl}${rest}`
    : `${baseUrl}/${locale.language}${rest}`;
}

interface LocalizedRoute {
  path?: string;
  params?: object;
  state?: { routes: LocalizedRoute[] };
}

/** Sets the language in all routes of a navigation state, also in nested ones. */
export function replaceLanguageInRoutes<Route extends LocalizedRoute>(
  routes: readonly Route[],
  locale: Pick<LocaleData, "language">,
): Route[] {
  return routes.map((route) => ({
    ...route,
    ...(route.path !== undefined && { path: replaceLanguageInPath({ path: route.path, locale }) }),
    params: { ...route.params, language: locale.language },
    ...(route.state && {
      state: { ...route.state, routes: replaceLanguageInRoutes(route.state.routes, locale) },
    }),
  }));
}
