import { AppRoute } from "@tarvik/navigation/appRoute";
import { useGoBack } from "@tarvik/navigation/useGoBack";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";

const routes = [{ name: AppRoute.Search }, { name: AppRoute.Settings }];

/**
 * Goes back. If a link has opened the screen, there is nothing to go back to: then opens the
 * settings.
 */
export function useGoBackToSettings() {
  const navigation = useMainNavigation();
  return useGoBack({ fallback: () => navigation.reset({ routes }) });
}
