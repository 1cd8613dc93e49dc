import { View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";

import { BottomBar } from "@/features/tab-bar";
import { lazyPart } from "@tarvik/rn-app/lazyPart";
import { tw } from "@tarvik/theme/tw";

import { StoreCount } from "../filters/StoreCount";
import { StoreList } from "../list/StoreList";
import { useSearch } from "../state/searchContext";
import { SearchBarMobile } from "./SearchBarMobile";
import { useAfterFirstStores } from "./useAfterFirstStores";

const StoreSheet = lazyPart(async () => (await import("./StoreSheet")).StoreSheet);

/**
 * The search in low windows, such as on a page that is enlarged to 300 %. Fixed bars would leave no
 * room for the stores, so everything scrolls together.
 */
export function SearchScreenLow() {
  const { selectedStore } = useSearch();
  const isTime = useAfterFirstStores();
  return (
    <View style={tw`flex-1 bg-neutral-50`}>
      <StoreList header={head} />
      {(isTime || selectedStore) && <StoreSheet />}
    </View>
  );
}

const head = <Head />;

function Head() {
  const { top } = useSafeAreaInsets();
  return (
    <View style={[tw`gap-3 pb-3`, { paddingTop: top + 12 }]}>
      <SearchBarMobile />
      {/* The tabs are up here, because nobody would find them below a hundred stores. */}
      <BottomBar style={tw`overflow-hidden rounded-xl`} />
      <StoreCount />
    </View>
  );
}
