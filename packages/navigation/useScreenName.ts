import { useSegments } from "expo-router";

import { findRouteName } from "./appRoute";

/** The template path of the showing route, such as "/[language]/s/location/[locationId]". */
export function useAppPathname() {
  const segments: string[] = useSegments();
  return segments.map((segment) => `/${segment}`).join("") || "/";
}

export function useScreenName() {
  return findRouteName(useAppPathname());
}
