import { useEffect, useState } from "react";
import { useWindowDimensions } from "react-native";

import {
  BasketManager,
  getBasket,
  getDefaultDates,
  isLockerProduct,
  ReferralsProvider,
  setBasket,
  useBasket,
} from "@/features/booking";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { useIsScreenFocused } from "@tarvik/navigation/useScreenFocus";
import { lazyPart } from "@tarvik/rn-app/lazyPart";
import { useIsOtherOverlayOpen } from "@tarvik/rn-components/openOverlays";
import { useIsCompact } from "@tarvik/theme/useIsCompact";

import { useSearch } from "../state/searchContext";
import { SearchProvider } from "../state/SearchProvider";
import { SearchScreenLow } from "./SearchScreenLow";
import { SearchScreenMobile } from "./SearchScreenMobile";
import { useAfterFirstStores } from "./useAfterFirstStores";

const SearchScreenDesktop = lazyPart(
  async () => (await import("../wide/SearchScreenDesktop")).SearchScreenDesktop,
);
const ContextualModals = lazyPart(
  async () => (await import("../modals/ContextualModals")).ContextualModals,
  null,
  null,
);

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
  const isCompact = useIsCompact();
  const isLow = useIsLow();
  const isAfterFirstStores = useAfterFirstStores();
  const { params } = useRouteParams();
  // Who comes to write a review doesn't wait for stores.
  const isTime = isAfterFirstStores || Boolean(params.reservationId);
  useDefaultDates();
  useDefaultBags();
  return (
    <>
      {!isCompact ? <SearchScreenDesktop /> : isLow ? <SearchScreenLow /> : <SearchScreenMobile />}
      {isTime && <ContextualModals />}
    </>
  );
}

/** In points: a window that leaves the list no room beside the bars. */
const LOW = 400;

/** In some browsers the keyboard makes the page lower: the sheet in which somebody types stays. */
function useIsLow() {
  const isLow = useWindowDimensions().height < LOW;
  const isSheetOpen = useIsOtherOverlayOpen("");
  const [held, setHeld] = useState(isLow);
  if (!isSheetOpen && held !== isLow) setHeld(isLow);
  return held;
}

/** A store's hours moved the dates for that store alone: they hold while it is open. */
function useDefaultDates() {
  const isFocused = useIsScreenFocused();
  const isReading = useSearch().selectedStore !== undefined;
  useEffect(() => {
    if (!isFocused || isReading || !getBasket().hasDefaultDatesFromStoreHours) return;
    setBasket({ ...getDefaultDates(), hasDefaultDatesFromStoreHours: false });
  }, [isFocused, isReading]);
}

/** Doors are chosen for one locker store: the list is again about room for bags. */
function useDefaultBags() {
  const isFocused = useIsScreenFocused();
  useEffect(() => {
    const isForDoors = getBasket().products.some(isLockerProduct);
    if (isFocused && isForDoors) useBasket.getState().resetProducts();
  }, [isFocused]);
}
