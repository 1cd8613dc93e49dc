import {
  getPathFromState,
  getStateFromPath,
  type NavigationState,
  type PartialState,
} from "expo-router/react-navigation";

import { Datadog } from "@tarvik/datadog/datadog";
import { appTranslator } from "@tarvik/i18n/appTranslator";
import {
  DEFAULT_LANGUAGE,
  DEFAULT_LOCALE,
  getLocale,
  getLocaleData,
  type LocaleMap,
} from "@tarvik/i18n/locales";

import { setLocale } from "../locale";

export const NotFoundScreenName = "NotFound";

type State = NavigationState | PartialState<NavigationState>;
type LinkingOptions = Parameters<typeof getStateFromPath>[1];

interface Places {
  subdirectoryPath: string;
  defaultPath: string;
  locales: LocaleMap;
}

const uiLanguage = () => getLocaleData(appTranslator.language)?.language ?? DEFAULT_LANGUAGE;

const join = (...parts: string[]) => `/${parts.filter(Boolean).join("/")}`;
const trim = (path: string) => path.replace(/^\/|\/$/g, "");

function follow(language: string) {
  const { locale } = getLocale("language", language) ?? { locale: DEFAULT_LOCALE };
  setLocale(locale).catch((error: unknown) => Datadog.addError(error));
}

/** Returns the path of a state. It starts with the app's language, unless that is English. */
export function getPathFromI18nState(state: State, options?: LinkingOptions) {
  const [first, ...rest] = state.routes;
  if (!first) return getPathFromState(state, options);
  const { language: _, ...others } = (first.params ?? {}) as Record<string, unknown>;
  const language = uiLanguage();
  const params = language === DEFAULT_LANGUAGE ? others : { ...others, language };
  return getPathFromState({ ...state, routes: [{ ...first, params }, ...rest] } as State, options);
}

/**
 * Returns the state for a path, and switches the app to the path's language. A path without a
 * language opens in the app's own.
 */
export function getStateFromI18nPath(
  path: string,
  options: LinkingOptions,
  { subdirectoryPath, defaultPath, locales }: Places,
) {
  const read = (target: string) => getStateFromPath(target, options);
  const home = (language: string) =>
    read(join(language === DEFAULT_LANGUAGE ? "" : language, subdirectoryPath, defaultPath));
  const current = uiLanguage();

  const state = read(path);
  if (!state) return home(current);

  const active = Object.values(locales).flatMap((locale) =>
    locale.active ? [locale.language] : [],
  );
  const { language: named } = (state.routes[0]?.params ?? {}) as { language?: string };
  const language = named === "--" ? DEFAULT_LANGUAGE : named;
  if (language && !active.includes(language)) {
    return { routes: [{ name: "Root", state: { routes: [{ name: NotFoundScreenName, path }] } }] };
  }

  const only = trim(path).toLowerCase();
  if (active.includes(only)) {
    if (only === DEFAULT_LANGUAGE) follow(DEFAULT_LANGUAGE);
    return home(only);
  }
  if (state.routes[0]?.state?.routes[0]?.name === NotFoundScreenName) return state;

  if (language === DEFAULT_LANGUAGE) {
    follow(DEFAULT_LANGUAGE);
    return read(path.replace(/^\/en(\/|$)/i, "/"));
  }
  if (language && language !== current) follow(language);
  return language || current === DEFAULT_LANGUAGE ? state : read(`/${current}/${trim(path)}`);
}
