import { useEffect, useState } from "react";

import { decodeTokenClaims } from "./decodeTokenClaims";
import { getAuthToken } from "./authToken";
import { useAuth } from "./useAuth";

const nobody = { isImpersonating: false, userInfo: "", impersonatedBy: "" };

/** Whether a member of staff is using the app as this customer. */
export function useIsImpersonating(accessToken?: string) {
  const { authenticated } = useAuth();
  const [token, setToken] = useState(accessToken);

  useEffect(() => {
    let isCurrent = true;
    getAuthToken()
      .catch(() => null)
      .then((stored) => {
        if (isCurrent)
          setToken((held) => stored?.accessToken ?? (authenticated ? held : undefined));
      });
    return () => {
      isCurrent = false;
    };
  }, [authenticated]);

  const claims = token ? decodeTokenClaims(token) : null;
  if (!claims) return nobody;
  return {
    isImpersonating: Boolean(claims.impersonating),
    userInfo: String(claims.impersonating_email ?? "a user"),
    impersonatedBy: String(claims.impersonated_by ?? ""),
  };
}
