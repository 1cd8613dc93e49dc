import { Config } from "@tarvik/config/config";
import { QueryCacheProvider } from "@tarvik/query-cache/QueryCacheProvider";
import { ToastProvider } from "@tarvik/rn-components/ToastProvider";
import { Caption } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import { View } from "react-native";

import {
  GeolocationButton,
  PlaceAutocomplete,
  PlaceListGeolocationButton,
  PlaceSearchProvider,
  usePlaceSearch,
} from "@/features/search";

import { Case, Page } from "./_layout";

const states = ["idle", "active", "loading"] as const;

function Searched() {
  const search = usePlaceSearch.useSearch();
  return <Caption>{JSON.stringify(search, null, 1)}</Caption>;
}

export default function PlacesPage() {
  return (
    <ToastProvider offset={20}>
      <QueryCacheProvider>
        <PlaceSearchProvider googleMapApiKey={Config.googleMaps.key} language="en" />
        <Page title="Places">
          {/* Its list lies over what follows. */}
          <View style={tw`z-10`}>
            <Case name="PlaceAutocomplete">
              <PlaceAutocomplete />
            </Case>
          </View>
          <Case name="PlaceListGeolocationButton">
            <PlaceListGeolocationButton />
          </Case>
          <Case name="GeolocationButton: idle, active, loading">
            <View style={tw`flex-row gap-x-4`}>
              {states.map((state) => (
                <GeolocationButton key={state} state={state} label="Near me" />
              ))}
            </View>
            <View style={tw`flex-row gap-x-4`}>
              {states.map((state) => (
                <GeolocationButton key={state} size="sm" state={state} label="Near me" />
              ))}
            </View>
          </Case>
          <Case name="the place searched">
            <Searched />
          </Case>
        </Page>
      </QueryCacheProvider>
    </ToastProvider>
  );
}
