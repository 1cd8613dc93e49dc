import { useEffect, useMemo, useState } from "react";

import {
  getTotalProductAmount,
  type ParsedStorageSpot,
  stripProductParams,
  useBasket,
} from "@/features/booking";
import { Analytics } from "@tarvik/analytics/analytics";
import { OrderEvents } from "@tarvik/analytics/events";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { useIsScreenFocused } from "@tarvik/navigation/useScreenFocus";

import { useStayParams } from "../useStayParams";
import { limitToFree, type LockerType, readLockers, toLockerParams } from "./lockerSelection";
import { useLockerSizes } from "./useLockerSizes";

/** For screens on which people choose locker doors. Each choice goes into the basket at once. */
export function useLockerSelector({
  selectedStore: store,
}: {
  selectedStore: ParsedStorageSpot | undefined;
}) {
  const { params } = useRouteParams();
  const navigation = useMainNavigation();
  const getStayParams = useStayParams();
  const isFocused = useIsScreenFocused();
  const sizes = useLockerSizes(store);
  const { free, isReady, refresh } = sizes;

  const [wanted, setLockersSelected] = useState(() => readLockers(params));
  const lockersSelected = useMemo(
    () => (isReady ? limitToFree(wanted, free) : wanted),
    [wanted, free, isReady],
  );

  // Reload this when people come back from the checkout, because some doors may be taken by now.
  useEffect(() => {
    if (isFocused) refresh();
  }, [isFocused, refresh]);

  useEffect(() => {
    if (isReady) Analytics.track(OrderEvents.LockerDoorsSelected, { doors: lockersSelected });
  }, [lockersSelected, isReady]);
  useEffect(() => {
    // Only change the basket while this screen is in front: the one above may be booking what it
    // holds.
    if (isReady && isFocused) useBasket.getState().updateProducts(lockersSelected);
  }, [lockersSelected, isReady, isFocused]);

  useEffect(() => {
    if (isReady && Object.values(free).every((doors) => doors === 0)) {
      Analytics.track(OrderEvents.LockerDoorsUnavailable);
    }
  }, [isReady, free]);

  const change = (type: LockerType, step: 1 | -1) =>
    setLockersSelected(
      lockersSelected.map((each) =>
        each.type === type ? { type, quantity: Math.max(0, each.quantity + step) } : each,
      ),
    );

  return {
    ...sizes,
    lockersSelected,
    setLockersSelected,
    totalBags: getTotalProductAmount(lockersSelected),
    /** The price for each 24 hours, in hundredths. */
    totalPrice: lockersSelected.reduce((sum, { type, quantity }) => {
      const product = store?.products?.find((each) => each?.type === type);
      return sum + (product?.price ?? 0) * quantity;
    }, 0),
    handleIncrement: (type: LockerType) => change(type, 1),
    handleDecrement: (type: LockerType) => change(type, -1),
    handleSave() {
      Analytics.track(OrderEvents.LockerDoorsSelected, { doors: lockersSelected });
      if (!store?.id) return;
      useBasket.getState().updateProducts(lockersSelected);
      navigation.navigate(AppRoute.Checkout, {
        ...stripProductParams(getStayParams()),
        locationId: store.id,
        ...toLockerParams(lockersSelected),
      });
    },
  };
}
