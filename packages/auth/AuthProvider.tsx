import { useQueryClient } from "@tanstack/react-query";
import { Analytics } from "@tarvik/analytics/analytics";
import { AuthEvents } from "@tarvik/analytics/events";
import { Datadog } from "@tarvik/datadog/datadog";
import { Intercom } from "@tarvik/intercom/intercom";
import { clearQueryCache } from "@tarvik/query-cache/clearQueryCache";
import { Persistency, PersistencyKeys } from "@tarvik/storage/persistency";
import { withTimeout } from "@tarvik/utils/withTimeout";
import { type PropsWithChildren, useCallback, useLayoutEffect, useMemo, useState } from "react";

import type { AuthActions } from "./authActions";
import { Firebase } from "./firebase";
import { logout, setLogout } from "./logout";
import { inMemoryAuthToken, removeAuthToken, setAuthToken } from "./authToken";
import { AuthContext, type AuthContextValue } from "./useAuth";

interface Props {
  actions: AuthActions;
  domain: string | null;
  initialAuthenticated?: boolean;
}

export function AuthProvider({
  actions,
  domain,
  initialAuthenticated,
  children,
}: PropsWithChildren<Props>) {
  const queryClient = useQueryClient();
  const [authenticated, setAuthenticated] = useState(
    () => initialAuthenticated ?? Boolean(inMemoryAuthToken?.accessToken),
  );

  useLayoutEffect(() => {
    setLogout(async () => {
      // What must not stay behind goes first; no outside service can hold it up.
      const removal = attempt(() => removeAuthToken(domain));
      setAuthenticated(false);
      clearQueryCache(queryClient);
      await removal;

      Analytics.track(AuthEvents.LoggedOut);
      await Promise.all([
        // The next user's push token has to be sent again.
        attempt(() =>
          Persistency.removeItem(PersistencyKeys.PUSH_NOTIFICATION_TOKEN_SENT_TO_SERVER),
        ),
        attempt(() => Analytics.reset()),
        attempt(() => Intercom.logout()),
        attempt(() => Firebase.signOut()),
      ]);
    });
  }, [domain, queryClient]);

  const login = useCallback<AuthContextValue["login"]>(
    async (token, authMethod) => {
      // Without the stored copy the session lasts as long as this run.
      await setAuthToken(token, domain).catch((error) => Datadog.addError(error));
      if (!inMemoryAuthToken) return;
      setAuthenticated(true);
      Analytics.track(AuthEvents.LoggedIn, { authMethod });
    },
    [domain],
  );

  const value = useMemo(
    () => ({ actions, authenticated, login, logout }),
    [actions, authenticated, login],
  );
  return <AuthContext.Provider value={value}>{children}</AuthContext.Provider>;
}

/** A failing or endless step is reported and left behind. */
async function attempt(step: () => unknown) {
  try {
    await withTimeout({ asyncFn: async () => step(), ms: 10_000, label: "logout" })();
  } catch (error) {
    Datadog.addError(error);
  }
}
