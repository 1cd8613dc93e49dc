import { useEffect, useLayoutEffect } from "react";

import { Datadog } from "@tarvik/datadog/datadog";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { useScreenFocusEffect } from "@tarvik/navigation/useScreenFocus";
import { usePreviousValue } from "@tarvik/utils/usePreviousValue";

import { useLoyaltyProgram } from "../user/useUserCoupon";
import { useUser } from "../user/UserProvider";
import type { Basket } from "./basket";
import { keepWhatIsEqual } from "./keepWhatIsEqual";
import { useSearchedPlace } from "./placeSearch";
import { useReferrals } from "./ReferralsProvider";
import { changedParams, toRouteParams } from "./toRouteParams";
import { getBasket, rebuildBasket, setBasket, useBasketValue } from "./useBasket";
import { useBasketAnalyticsDataForSearch } from "./useBasketAnalyticsDataForSearch";

const MIRROR_DELAY_MS = 300;

/**
 * Carries the basket from screen to screen. While a screen opens, its address wins: the basket is
 * built from it, but for dates that nobody chose. From then on the basket wins, and each change is
 * written into the address.
 */
export function BasketManager({ initialValue }: { initialValue?: Partial<Basket> }) {
  useBasketFromRoute(initialValue);
  useBasketInRoute();
  const isFirstSearch = useSearchedPlace(({ isInitial }) => isInitial);
  return isFirstSearch && <FirstPlaceSearch />;
}

function useBasketFromRoute(initialValue?: Partial<Basket>) {
  const { params } = useRouteParams();
  const { user } = useUser();
  const { relevantUserCoupon: userCoupon } = useLoyaltyProgram();
  const codes = useReferrals();

  // Before the screen is drawn and asks for the price of the former basket.
  useLayoutEffect(() => {
    const origin = {
      params,
      codes: { ...codes, coupon: getBasket().couponCode },
      initialValue,
      userId: user.id,
      userCoupon,
    };
    setBasket(keepWhatIsEqual(getBasket(), rebuildBasket(origin)));
    // The route builds the basket once; from then on the basket writes the route.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, []);

  // The customer's coupons may load after the screen, or go with whoever signs out.
  const loyaltyCode = userCoupon?.coupon?.code ?? "";
  const formerCode = usePreviousValue(loyaltyCode) ?? "";
  useEffect(() => {
    const isMoved = loyaltyCode !== formerCode && getBasket().couponCode === formerCode;
    if (isMoved) setBasket({ couponCode: loyaltyCode });
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [loyaltyCode]);

  const { referral: referralCode = "", rwgToken = "" } = codes;
  useEffect(() => {
    const basket = getBasket();
    if (basket.referralCode === referralCode && basket.rwgToken === rwgToken) return;
    setBasket({ referralCode, rwgToken });
  }, [referralCode, rwgToken]);
}

function useBasketInRoute() {
  const basket = useBasketValue();
  const { query, scope, isInitial, isDefault } = useSearchedPlace();
  const { params: route } = useRouteParams();
  const { setParams } = useMainNavigation();

  // Screens below in the stack are still mounted, but the current route is not theirs.
  useScreenFocusEffect(() => {
    const timer = setTimeout(() => {
      const params = toRouteParams(basket, { query, scope, isInitial, isDefault });
      const changed = changedParams(params, route);
      if (Object.keys(changed).length === 0) return;
      void Datadog.addSessionContext("basket", params);
      void Datadog.addAction("[Basket] syncing context with query params", { params });
      setParams(changed);
    }, MIRROR_DELAY_MS);
    return () => clearTimeout(timer);
  }, [basket, query, scope, isInitial, isDefault, route, setParams]);
}

function FirstPlaceSearch() {
  const { params } = useRouteParams();
  const initLocationSearch = useSearchedPlace((place) => place.initLocationSearch);
  const analyticsData = useBasketAnalyticsDataForSearch();
  const query = typeof params.query === "string" ? params.query : undefined;

  useEffect(() => {
    // What went wrong is told where the search happens.
    initLocationSearch?.({
      query,
      analyticsData,
      shouldAskForGeolocationPermissions: false,
    }).catch(() => {});
  }, [initLocationSearch, query, analyticsData]);
  return null;
}
