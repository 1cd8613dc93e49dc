import { View } from "react-native";

import { type ParsedStorageSpot, stripProductParams, useBasket } from "@/features/booking";
import { useStayParamsElsewhere } from "@/features/stay";
import { StoreList } from "@/features/store";
import { useBottomBarPadding } from "@/features/tab-bar";
import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { Button } from "@tarvik/rn-components/Button";
import { Title5 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

interface UnavailabilityAlternativesProps {
  selectedStore: ParsedStorageSpot;
  stores: readonly ParsedStorageSpot[];
  loading: boolean;
}

/** Other stores for the same stay or, if there are none, a button to the search. */
export function UnavailabilityAlternatives(props: UnavailabilityAlternativesProps) {
  const { selectedStore, stores, loading } = props;
  const { t } = useTranslation();
  const navigation = useMainNavigation();
  const getStayParams = useStayParamsElsewhere();
  const navigateToSearch = useNavigateToSearch(selectedStore);
  const padding = useBottomBarPadding();
  if (loading) return null;

  if (stores.length === 0) {
    return (
      <View style={padding}>
        <Button onPress={navigateToSearch}>
          {t("screens.checkout.unavailability.goBackToSearch")}
        </Button>
      </View>
    );
  }

  function openStore(locationId: string) {
    Analytics.track(InteractionEvents.ChooseAltStoreAfterEncounteringUnavailableStore);
    // Replace this screen: going back to a full store helps nobody.
    navigation.replace({
      pathname: AppRoute.Location,
      params: { ...getStayParams(), locationId },
    });
  }
  return (
    <View style={[tw`gap-4`, padding]}>
      <Title5 level={2}>{t("screens.checkout.unavailability.storesNearby")}</Title5>
      {/* The cards scroll to the edges of the screen. */}
      <View style={tw`-mx-5 lg:mx-0`}>
        <StoreList
          onPress={openStore}
          selectedStore={selectedStore}
          stores={stores}
          style={tw`px-5 pb-2 lg:px-0`}
        />
      </View>
    </View>
  );
}

/** Leaves the checkout for a fresh search with the same stay. */
export function useNavigateToSearch(store: Pick<ParsedStorageSpot, "isLocker"> | undefined) {
  const navigation = useMainNavigation();
  const getStayParams = useStayParamsElsewhere();
  return () => {
    // The basket holds locker doors. With them, a search for bags would find nothing.
    if (store?.isLocker) useBasket.getState().resetProducts();
    const params = getStayParams();
    const searched = store?.isLocker ? stripProductParams(params) : params;
    navigation.reset({ routes: [{ name: AppRoute.Search, params: searched }] });
  };
}
