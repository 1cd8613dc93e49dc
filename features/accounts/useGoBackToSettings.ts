import { AppRoute } from "@tarvik/navigation/appRoute";
import { useGoBack } from "@tarvik/navigation/useGoBack";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";

const routes = [{ name: AppRoute.Search }, { name: AppRoute.Settings }];

/** For screens that a link can open with nothing below them. */
export function useGoBackToSettings() {
  const navigation = useMainNavigation();
  return useGoBack({ fallback: () => navigation.reset({ routes }) });
}
