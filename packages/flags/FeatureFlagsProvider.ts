/*
 * Keeps the variants in the `useVariants` store up to date for the current user. Each run of the
 * effect refreshes at once and then every five minutes: the first successful refresh starts the
 * client, and later ones only update its user.
 */
import { Analytics } from "@tarvik/analytics/analytics";
import { useAnonymousId } from "@tarvik/analytics/anonymousId";
import { useEffect, useRef } from "react";

import {
  FeatureFlagClient,
  type FeatureFlagSettings,
  type FeatureFlagUser,
} from "./featureFlagClient";
import { useVariants } from "./useVariants";

const REFRESH_MS = 300_000;

interface Props {
  config: FeatureFlagSettings;
  user: { id?: string; targetingAttributes: FeatureFlagUser["targetingAttributes"] };
}

/** Loads the experiment variants, and loads them again when the user changes. Renders nothing. */
export function FeatureFlagsProvider({ config, user }: Props) {
  const anonymousId = useAnonymousId.useAnonymousId();
  const isStarted = useRef(false);

  // `config` and `user` are compared by identity. A parent that builds them anew on each render
  // would cause a refresh each time.
  useEffect(() => {
    const { id: realUserId, targetingAttributes } = user;
    const flagUser = { anonymousId, realUserId, targetingAttributes };
    let isCurrent = true;
    const publish = () => {
      // An answer for the previous user may come after the change, and must not replace the new
      // variants.
      if (isCurrent) useVariants.getState().setVariants(FeatureFlagClient.getAllVariants());
    };

    async function refresh() {
      if (Object.keys(targetingAttributes).length > 0) {
        await Analytics.identify(undefined, targetingAttributes);
      }
      if (isStarted.current) {
        await FeatureFlagClient.updateUser(flagUser);
      } else {
        await FeatureFlagClient.init({ ...config, user: flagUser, onRestored: publish });
        // Set only after success, so that a failed start is tried again as a start.
        isStarted.current = true;
      }
      publish();
    }

    // If a refresh fails, the next one tries again.
    const tryRefresh = () => void refresh().catch(() => undefined);
    tryRefresh();
    const timer = setInterval(tryRefresh, REFRESH_MS);
    return () => {
      isCurrent = false;
      clearInterval(timer);
    };
  }, [config, user, anonymousId]);

  return null;
}
