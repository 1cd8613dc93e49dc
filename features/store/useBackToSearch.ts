import { AppRoute } from "@tarvik/navigation/appRoute";
import { useGoBack } from "@tarvik/navigation/useGoBack";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";

import { useStayParamsElsewhere } from "@/features/stay";

/** To the list that the customer came from; for one who came by a link, to a new one. */
export function useBackToSearch() {
  const navigation = useMainNavigation();
  const getStayParams = useStayParamsElsewhere();
  return useGoBack({
    fallback() {
      navigation.navigate(AppRoute.Search, getStayParams());
    },
  });
}
