export { getPathFromI18nState, getStateFromI18nPath, NotFoundScreenName } from "./languageStates";
export { lazyWithPreload } from "./lazyWithPreload";
export { NAVIGATION_PERSISTENCE_KEY, NavigationContainer } from "./NavigationContainer";
export { subscribe } from "./subscribe";
