import { View } from "react-native";
import { SafeAreaView } from "react-native-safe-area-context";

import {
  BasketManager,
  BottomBar,
  getBasket,
  getDefaultDates,
  ReferralsProvider,
  setBasket,
} from "@/features/booking";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { useScreenFocusEffect } from "@tarvik/navigation/useScreenFocus";
import { tw } from "@tarvik/theme/tw";
import { useOnMountEffect } from "@tarvik/utils/useOnMountEffect";

import { useSearchActions } from "../state/searchContext";
import { SearchProvider } from "../state/SearchProvider";
import { SearchBar } from "./SearchBar";
import { StoreList } from "./StoreList";

/** Where the app opens: the places around that keep bags. */
export function SearchScreen() {
  const { params } = useRouteParams();
  return (
    <ReferralsProvider urlParams={params}>
      <BasketManager />
      <SearchProvider>
        <Layout />
      </SearchProvider>
    </ReferralsProvider>
  );
}

function Layout() {
  const { onMapReady } = useSearchActions();
  // The stores wait for a map, and this layout has none.
  useOnMountEffect(onMapReady);
  useDefaultDates();

  return (
    <View style={tw`flex-1 bg-neutral-50`}>
      <SafeAreaView edges={["top", "left", "right"]} style={tw`flex-1`}>
        <View style={tw`w-full max-w-[512px] flex-1 self-center`}>
          <SearchBar />
          <StoreList />
        </View>
      </SafeAreaView>
      <BottomBar />
    </View>
  );
}

/** A store's hours moved the dates for that store alone. */
function useDefaultDates() {
  useScreenFocusEffect(() => {
    if (!getBasket().hasDefaultDatesFromStoreHours) return;
    setBasket({ ...getDefaultDates(), hasDefaultDatesFromStoreHours: false });
  }, []);
}
