import { useAnonymousId } from "@tarvik/analytics/anonymousId";
import { nativeVersion } from "@tarvik/config/nativeVersion";
import { useContext, useMemo } from "react";
import { Platform } from "react-native";

import { type FlagUser, FlagUserEmailContext } from "./flagUser";
import { useSearchCountry } from "./useSearchCountry";

/** The attributes by which the service picks this person's remote settings. */
export function useFeatureFlagUserMatchers(): FlagUser {
  const id = useAnonymousId.useAnonymousId();
  const country = useSearchCountry.useCountry();
  const email = useContext(FlagUserEmailContext) || undefined;
  return useMemo(
    () => ({
      id,
      email,
      country,
      custom: { platform: Platform.OS, nativeVersion: nativeVersion ?? undefined },
    }),
    [id, email, country],
  );
}
