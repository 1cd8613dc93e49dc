import { replacePathParams } from "@tarvik/navigation/replacePathParams";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { useAppPathname } from "@tarvik/navigation/useScreenName";

/** The address of the current screen, without its query. */
export function useCurrentPath() {
  const { params } = useRouteParams();
  return replacePathParams(useAppPathname(), params);
}
