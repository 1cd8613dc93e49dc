import { useState } from "react";
import { Pressable, useWindowDimensions, View } from "react-native";
import Search from "lucide-react-native/icons/search";

import { GeocodingScope } from "@/features/booking";
import { StayFields } from "@/features/stay";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { lazyPart } from "@tarvik/rn-app/lazyPart";
import { Skeleton } from "@tarvik/rn-components/Skeleton";
import { SlideIn, SlideInHeader } from "@tarvik/rn-components/SlideIn";
import { Label1 } from "@tarvik/rn-components/typography";
import { theme } from "@tarvik/theme/theme";
import { tw } from "@tarvik/theme/tw";

import { useIsCheckingCurrentGPSPosition } from "../location/devicePosition";
import { useOpenSettings } from "../location/useOpenSettings";
import { GeolocationButton } from "../places/GeolocationButton";
import { useIsInitialPlaceSearch, usePlaceSearch } from "../places/placeSearch";
import { useSearch, useSearchActions } from "../state/searchContext";

const PlaceForm = lazyPart(async () => (await import("./PlaceForm")).PlaceForm);

/** Where, how many bags, and when. */
export function SearchBar() {
  const { stores } = useSearch();
  const [first] = stores;
  return (
    <View style={tw`z-10 mx-5 my-3 rounded-xl bg-white shadow-lg`}>
      <View style={tw`flex-row items-center pr-2`}>
        <PlaceField />
        <NearMeButton />
      </View>
      <View style={tw`mx-4 h-px bg-neutral-100`} />
      <StayFields
        store={first && { city: first.city, openingInfo: {} }}
        style={tw`overflow-hidden rounded-b-xl`}
      />
    </View>
  );
}

function PlaceField() {
  const { t } = useTranslation();
  const { height } = useWindowDimensions();
  const { query } = usePlaceSearch.useSearch();
  const isInitial = useIsInitialPlaceSearch();
  const [isOpen, setIsOpen] = useState(false);
  const close = () => setIsOpen(false);
  return (
    <>
      <Pressable
        accessibilityHint={t("screen.search.searchFilter.searchPlaceholder")}
        accessibilityRole="button"
        onPress={() => setIsOpen(true)}
        style={({ pressed }) => [
          tw`min-h-14 flex-1 flex-row items-center gap-2 py-2 pl-4 ${pressed ? "opacity-60" : ""}`,
        ]}
        testID="search-bar-location"
      >
        <Search color={theme.color("primary")} size={18} />
        {isInitial ? (
          <Skeleton style={tw`h-4 w-36`} />
        ) : (
          <Label1 numberOfLines={1} style={tw`shrink text-black`}>
            {query || t("screen.search.searchFilter.searchPlaceholder")}
          </Label1>
        )}
      </Pressable>
      <SlideIn
        name="SearchInfoModal"
        onDismiss={close}
        style={{ height: height * 0.92 }}
        visible={isOpen}
      >
        <SlideInHeader onDismiss={close} title={t("modal.searchInfoModal.location.title")} />
        <PlaceForm onDone={close} />
      </SlideIn>
    </>
  );
}

function NearMeButton() {
  const { t } = useTranslation();
  const { onPressNearMe } = useSearchActions();
  const isLocating = useIsCheckingCurrentGPSPosition();
  const { scope } = usePlaceSearch.useSearch().searchResult;
  const openSettings = useOpenSettings();
  const isHere = scope === GeocodingScope.Geolocation;
  return (
    <GeolocationButton
      label={t("cmp.geolocationButton.nearMe")}
      onPress={() => void onPressNearMe(openSettings)}
      state={isLocating ? "loading" : isHere ? "active" : "idle"}
    />
  );
}
