import { View } from "react-native";

import { useBasketAnalyticsDataForSearch } from "@/features/booking";
import { tw } from "@tarvik/theme/tw";

import { PlaceAutocomplete } from "../places/PlaceAutocomplete";
import { PlaceListGeolocationButton } from "../places/PlaceListGeolocationButton";

/** A place by its name, or the one where the device is. */
export function PlaceForm({ onDone }: { onDone: () => void }) {
  const searchAnalyticsData = useBasketAnalyticsDataForSearch();
  return (
    <View style={tw`flex-1 gap-3 p-5`}>
      <PlaceAutocomplete autoFocus onSearch={onDone} searchAnalyticsData={searchAnalyticsData} />
      <PlaceListGeolocationButton onDismiss={onDone} searchAnalyticsData={searchAnalyticsData} />
    </View>
  );
}
