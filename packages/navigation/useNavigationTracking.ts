import { useEffect, useRef } from "react";
import { useGlobalSearchParams, useNavigationContainerRef } from "expo-router";

import { Analytics } from "@tarvik/analytics/analytics";
import { CouponEvents } from "@tarvik/analytics/events";
import { Datadog } from "@tarvik/datadog/datadog";

import type { AppRouteName } from "./appRoute";
import { setCurrentScreenName } from "./currentScreenName";
import { useScreenName } from "./useScreenName";

const redirects: AppRouteName[] = ["Root", "LanguageRootRedirect"];

/** Sends an event for each new screen. Used once, by the layout of the language folder. */
export function useNavigationTracking() {
  const container = useNavigationContainerRef();
  const name = useScreenName();
  const lastName = useRef<AppRouteName | undefined>(undefined);
  const reportedName = useRef<AppRouteName | undefined>(undefined);
  const { coupon, couponCode } = useGlobalSearchParams<{ coupon?: string; couponCode?: string }>();
  const firstCoupon = useRef(coupon || couponCode);

  // Set this while rendering: the effects of the new screen run before those of this hook, and
  // their events need the new name.
  if (name) {
    setCurrentScreenName(name);
    // eslint-disable-next-line react-hooks/refs
    lastName.current = name;
  }

  useEffect(() => {
    if (!name || name === reportedName.current) return;
    reportedName.current = name;
    if (!redirects.includes(name)) Analytics.screen(name);
  }, [name]);

  useEffect(() => {
    Datadog.registerNavigationContainer(container, lastName);
    if (firstCoupon.current) {
      Analytics.track(CouponEvents.CouponEntered, {
        coupon_id: firstCoupon.current,
        source: "url",
      });
    }
    const unsubscribe = container.addListener("state", () => {
      if (!container.isReady()) return;
      Datadog.addTiming("[App] Navigator ready");
      unsubscribe();
    });
    return unsubscribe;
  }, [container]);
}
