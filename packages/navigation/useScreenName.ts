import { useSegments } from "expo-router";

import { isInStorybook } from "@tarvik/utils/storybook";

import { findRouteName } from "./appRoute";

function useRouterPathname() {
  const segments: string[] = useSegments();
  return segments.map((segment) => `/${segment}`).join("") || "/";
}

let read = useRouterPathname;

/**
 * The path of the current screen as in `AppRoute`, such as "/[language]/s/location/[locationId]".
 */
export const useAppPathname = () => read();

/** For the component gallery, which has none of the app's paths. */
export function overrideUseAppPathname(replacement: typeof read) {
  if (isInStorybook()) read = replacement;
}

export function useScreenName() {
  return findRouteName(useAppPathname());
}
