import { View } from "react-native";

import { tw } from "@tarvik/theme/tw";

import { FiltersButton } from "../filters/FiltersButton";
import { StoreCount } from "../filters/StoreCount";
import { BasketFilters } from "./BasketFilters";

/** Shown above the results: dates and bags, the number of stores, and the filters. */
export function SearchBarDesktop() {
  return (
    <View>
      <BasketFilters />
      <View style={tw`h-2 bg-neutral-100`} />
      <View style={tw`flex-row items-center justify-between gap-3 px-6 py-3`}>
        <StoreCount style={tw`shrink font-semibold`} />
        {/* Its text ends where the cards end. */}
        <FiltersButton style={tw`-mr-2`} />
      </View>
    </View>
  );
}
