import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { useIsScreenFocused } from "@tarvik/navigation/useScreenFocus";
import { useWhileFocused } from "@tarvik/navigation/useWhileFocused";
import { useCallback, useEffect, useState } from "react";

import { resolveReturnRoute } from "./returnRoute";

/**
 * Parameters for the sign-in alone. They hold secrets and contact data, so they must not be passed
 * on to other screens or into logs.
 */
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
      // Most people came from that screen. returnTo() goes back to it instead of opening it twice.
      navigation.returnTo(target.pathname, target.params);
    } else if (navigation.canGoBack()) {
      navigation.goBack();
    } else {
      navigation.reset({
        routes: [{ name: AppRoute.Search, params: kept }, { name: AppRoute.Settings }],
      });
    }
  });

  /** Replaces this page in the history, so that going back never leads here again. */
  const skip = useWhileFocused(() => {
    const { kept, target } = readTarget();
    navigation.replace(target ?? { pathname: AppRoute.Settings, params: kept });
  });

  // If a link has just opened the app on this screen, its parameters can't be changed yet. So keep
  // the changes, and apply them after the next render.
  const [changes, setChanges] = useState<Record<string, string>>({});
  const changeParams = useCallback(
    (next: Record<string, string>) => setChanges((earlier) => ({ ...earlier, ...next })),
    [],
  );
  useEffect(() => {
    const open = Object.entries(changes).filter(([key, value]) => (params[key] ?? "") !== value);
    if (isFocused && open.length > 0) navigation.setParams(Object.fromEntries(open));
  }, [changes, params, isFocused, navigation]);

  /** Removes the sign-in's parameters from a screen that appears where its sign-in wall was. */
  const forgetParams = useWhileFocused(() => {
    const own = OWN_PARAMS.filter((key) => params[key]);
    if (own.length > 0) navigation.setParams(Object.fromEntries(own.map((key) => [key, ""])));
  });

  return { params, goBack, skip, changeParams, forgetParams };
}
