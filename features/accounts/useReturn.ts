import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { useCallback, useEffect, useState } from "react";

import { resolveReturnRoute } from "./returnRoute";

const TOKENS = ["accessToken", "refreshToken", "expiry"];

/** What only the sign-in needs, and what must not travel on to other screens or into logs. */
const OWN_PARAMS = [
  ...TOKENS,
  "returnRoute",
  "requestForEmail",
  "requestForPhone",
  "email",
  "phone",
  "verification_code",
];

/** How the sign-in screens read their parameters and leave. */
export function useReturn() {
  const navigation = useMainNavigation();
  const { params } = useRouteParams();

  const goBack = useCallback(() => {
    const kept = Object.fromEntries(
      Object.entries(params).filter(([key]) => !OWN_PARAMS.includes(key)),
    );
    const target = resolveReturnRoute(params.returnRoute, kept);
    if (target) {
      navigation.replace({ pathname: target.pathname, params: { ...kept, ...target.params } });
    } else if (navigation.canGoBack()) {
      navigation.goBack();
    } else {
      navigation.reset({
        routes: [{ name: AppRoute.Search, params: kept }, { name: AppRoute.Settings }],
      });
    }
  }, [navigation, params]);

  // A link can open the app here, before the address can be changed: the next render does it.
  const [areTokensTaken, setAreTokensTaken] = useState(false);
  const forgetTokens = useCallback(() => setAreTokensTaken(true), []);
  const hasTokens = TOKENS.some((key) => params[key]);
  useEffect(() => {
    if (!areTokensTaken || !hasTokens) return;
    navigation.setParams(Object.fromEntries(TOKENS.map((key) => [key, undefined])));
  }, [areTokensTaken, hasTokens, navigation]);

  return { params, goBack, forgetTokens };
}
