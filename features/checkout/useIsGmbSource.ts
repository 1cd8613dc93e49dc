import { useRouteParams } from "@tarvik/navigation/useRouteParams";

/** Whether the visit came from the store's listing on a map service. */
export function useIsGmbSource() {
  const { utm_source: source } = useRouteParams().params;
  return source === "gmb" || source === "rwg";
}
