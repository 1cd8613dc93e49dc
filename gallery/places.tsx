import { Config } from "@tarvik/config/config";
import { QueryCacheProvider } from "@tarvik/query-cache/QueryCacheProvider";
import { Chip } from "@tarvik/rn-components/Chip";
import { ListItemButton, ListItemText } from "@tarvik/rn-components/ListItem";
import { ToastProvider } from "@tarvik/rn-components/ToastProvider";
import { Caption } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import { useEffect, useState } from "react";
import { View } from "react-native";

import {
  GeolocationButton,
  PlaceAutocomplete,
  PlaceListGeolocationButton,
  PlaceSearchProvider,
  usePlaceSearch,
} from "@/features/places";
import { SearchProvider, useSearch, useSearchActions, useSearchFilters } from "@/features/search";

import { Case, Page } from "./_layout";

const states = ["idle", "active", "loading"] as const;

function Searched() {
  const { searchResult } = usePlaceSearch.useSearch();
  return <Caption>{JSON.stringify(searchResult)}</Caption>;
}

/** Stands in for the map: says where the camera would go. */
function Stores() {
  const { stores, loading, selectedStore, mapRef } = useSearch();
  const { onMapReady, onPressStoreCard } = useSearchActions();
  const { filters, setFilters } = useSearchFilters();
  const [camera, setCamera] = useState<unknown>();

  useEffect(() => {
    mapRef.current = {
      fitToCoordinates: setCamera,
      getBounds: async () => undefined,
      getZoom: async () => 11,
    };
    onMapReady();
    // The page keeps its map as long as it is open.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, []);

  return (
    <>
      <Caption>{loading ? "Loading" : `${stores.length} stores`}</Caption>
      <Caption>{JSON.stringify(camera)}</Caption>
      <Chip isSelected={filters.openNow} onPress={() => setFilters({ openNow: !filters.openNow })}>
        Open now
      </Chip>
      {stores.slice(0, 5).map((store, index) => (
        <ListItemButton key={store.id} onPress={() => onPressStoreCard(store.id, index + 1)}>
          <ListItemText
            title={store.nickname}
            text={`${store.formattedPrice}, ${store.distance} m`}
          />
          {store.id === selectedStore?.id && (
            <Caption>{`${selectedStore.openingInfo.text} ${selectedStore.openingInfo.extra}`}</Caption>
          )}
        </ListItemButton>
      ))}
    </>
  );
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
          <Case name="SearchProvider">
            <SearchProvider>
              <Stores />
            </SearchProvider>
          </Case>
        </Page>
      </QueryCacheProvider>
    </ToastProvider>
  );
}
