import { useEffect, useLayoutEffect, useRef, useState } from "react";

import { useLoyaltyProgram, useUser } from "@/features/customer";
import { useIsInitialPlaceSearch, useLocation, usePlaceSearch } from "@/features/places";
import { Datadog } from "@tarvik/datadog/datadog";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteKey } from "@tarvik/navigation/useRouteKey";
import { type RouteParams, useRouteParams } from "@tarvik/navigation/useRouteParams";
import { useScreenFocusEffect } from "@tarvik/navigation/useScreenFocus";
import { usePreviousValue } from "@tarvik/utils/usePreviousValue";

import type { BasketOrigin } from "./basketInitializer";
import { carryOver } from "./carryOver";
import { useReferrals } from "./ReferralsProvider";
import { changedParams, toRouteParams } from "./toRouteParams";
import { getBasket, rebuildBasket, setBasket, useBasket, useBasketValue } from "./useBasket";
import { useBasketAnalyticsDataForSearch } from "./useBasketAnalyticsDataForSearch";

const MIRROR_DELAY_MS = 300;

/**
 * By route, the changes that aren't written into its address yet. If people go back before that,
 * and then forward again, the screen is built from its old address and would lose them.
 */
const unwritten = new Map<string, RouteParams>();

/**
 * Carries the basket from screen to screen. When a screen opens, the basket is built from its
 * address, except for dates that nobody chose. From then on, each change to the basket is written
 * into the address.
 */
export function BasketManager({ initialValue }: Pick<BasketOrigin, "initialValue">) {
  useBasketFromRoute(initialValue);
  useBasketInRoute();
  const isFirstSearch = useIsInitialPlaceSearch();
  return isFirstSearch && <FirstPlaceSearch />;
}

function useBasketFromRoute(initialValue: BasketOrigin["initialValue"]) {
  const { params } = useRouteParams();
  const routeKey = useRouteKey();
  const { user } = useUser();
  const { relevantUserCoupon: userCoupon } = useLoyaltyProgram();
  const codes = useReferrals();

  const build = () => {
    const origin = {
      params: { ...params, ...unwritten.get(routeKey) },
      codes: { ...codes, coupon: getBasket().couponCode },
      initialValue,
      userId: user.id,
      userCoupon,
    };
    setBasket(carryOver(getBasket(), rebuildBasket(origin)));
  };
  // The first screen is drawn from the basket for the first time. Build it before that, or the
  // screen would be drawn twice.
  const [isFirst] = useState(() => {
    const isFirst = getBasket().isLoading;
    if (isFirst) build();
    return isFirst;
  });
  const isBuilt = useRef(isFirst);
  const isBeingPaid = useBasket(({ basket }) => basket.isBeingPaid);
  // Other screens already show the last basket, so it can't change while this one is being drawn.
  // But do this before it is on the screen: otherwise it would ask for the price of the last basket.
  useLayoutEffect(() => {
    // Somebody may open a link while their bank asks. Its stay must wait until they have paid.
    if (isBuilt.current || isBeingPaid) return;
    isBuilt.current = true;
    build();
    // The route builds the basket once; from then on the basket writes the route.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [isBeingPaid]);

  // The customer's own coupon may load after the screen, and goes when they sign out.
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
  const search = usePlaceSearch.useSearch();
  const { params: route } = useRouteParams();
  const routeKey = useRouteKey();
  const { setParams } = useMainNavigation();

  // Only the screen in front writes: those below it are still there, but the route isn't theirs.
  useScreenFocusEffect(() => {
    if (basket.isBeingPaid) return;
    const params = toRouteParams(basket, search);
    const changed = changedParams(params, route);
    unwritten.delete(routeKey);
    if (Object.keys(changed).length === 0) return;
    unwritten.set(routeKey, changed);
    const timer = setTimeout(() => {
      unwritten.delete(routeKey);
      void Datadog.addSessionContext("basket", params);
      void Datadog.addAction("[Basket] syncing context with query params", { params });
      setParams(changed);
    }, MIRROR_DELAY_MS);
    return () => clearTimeout(timer);
  }, [basket, search, route, routeKey, setParams]);
}

function FirstPlaceSearch() {
  const { params } = useRouteParams();
  const { initLocationSearch } = useLocation();
  const analyticsData = useBasketAnalyticsDataForSearch();
  const query = typeof params.query === "string" ? params.query : undefined;

  useEffect(() => {
    // The place search itself says what went wrong.
    initLocationSearch({
      query,
      analyticsData,
      shouldAskForGeolocationPermissions: false,
    }).catch(() => {});
  }, [initLocationSearch, query, analyticsData]);
  return null;
}
