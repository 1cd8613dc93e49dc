import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { useIsScreenFocused } from "@tarvik/navigation/useScreenFocus";
import { useWhileFocused } from "@tarvik/navigation/useWhileFocused";
import { useCallback, useEffect, useState } from "react";

import { resolveReturnRoute } from "./returnRoute";

/** What only the sign-in needs, and what must not travel on to other screens or into logs. */
const OWN_PARAMS = [
  "accessToken",
  "refreshToken",
  "expiry",
  "returnRoute",
  "requestForEmail",
  "requestForPhone",
  "email",
  "phone",
  "verification_code",
  "codeSentTo",
  "authMethod",
  "asSomebodyElse",
];

/** How the sign-in screens read their parameters and leave. */
export function useReturn() {
  const navigation = useMainNavigation();
  const { params } = useRouteParams();
  const isFocused = useIsScreenFocused();

  const readTarget = () => {
    const kept = Object.fromEntries(
      Object.entries(params).filter(([key]) => !OWN_PARAMS.includes(key)),
    );
    const target = resolveReturnRoute(params.returnRoute, kept);
    return { kept, target: target && { ...target, params: { ...kept, ...target.params } } };
  };

  const goBack = useWhileFocused(() => {
    const { kept, target } = readTarget();
    if (target) {
      // Most came from there, and want it once in their history.
      navigation.returnTo(target.pathname, target.params);
    } else if (navigation.canGoBack()) {
      navigation.goBack();
    } else {
      navigation.reset({
        routes: [{ name: AppRoute.Search, params: kept }, { name: AppRoute.Settings }],
      });
    }
  });

  /** Takes this page out of the history, so that no later way back leads here again. */
  const skip = useWhileFocused(() => {
    const { kept, target } = readTarget();
    navigation.replace(target ?? { pathname: AppRoute.Settings, params: kept });
  });

  // A link can open the app here, before the address can be changed: the next render does it.
  const [changes, setChanges] = useState<Record<string, string>>({});
  const changeParams = useCallback(
    (next: Record<string, string>) => setChanges((earlier) => ({ ...earlier, ...next })),
    [],
  );
  useEffect(() => {
    const open = Object.entries(changes).filter(([key, value]) => (params[key] ?? "") !== value);
    if (isFocused && open.length > 0) navigation.setParams(Object.fromEntries(open));
  }, [changes, params, isFocused, navigation]);

  /** For a screen that stays where it is, behind its sign-in wall. */
  const forgetParams = useWhileFocused(() => {
    const own = OWN_PARAMS.filter((key) => params[key]);
    if (own.length > 0) navigation.setParams(Object.fromEntries(own.map((key) => [key, ""])));
  });

  return { params, goBack, skip, changeParams, forgetParams };
}
