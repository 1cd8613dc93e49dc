import { AppRoute } from "@tarvik/navigation/appRoute";
import { useGoBack } from "@tarvik/navigation/useGoBack";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";

import { useStayParamsElsewhere } from "@/features/stay";

/** Goes back to the list that people came from. If they came by a link, opens a new search. */
export function useBackToSearch() {
  const navigation = useMainNavigation();
  const getStayParams = useStayParamsElsewhere();
  return useGoBack({
    fallback() {
      navigation.navigate(AppRoute.Search, getStayParams());
    },
  });
}
