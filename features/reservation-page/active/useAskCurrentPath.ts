import { AppRoute } from "@tarvik/navigation/appRoute";
import { currentScreenName } from "@tarvik/navigation/currentScreenName";
import { replacePathParams } from "@tarvik/navigation/replacePathParams";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";

/** Asks for the address of the current screen, without its query. */
export function useAskCurrentPath() {
  const { params } = useRouteParams();
  return () => replacePathParams(AppRoute[currentScreenName ?? "Search"], params);
}
