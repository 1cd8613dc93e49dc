import type { ReactNode } from "react";
import { View } from "react-native";

import { FeatureFlag } from "@tarvik/config/keys";
import { useFeatureFlag } from "@tarvik/flags/useFeatureFlag";
import { tw } from "@tarvik/theme/tw";

/**
 * Shows a store's badge, unless a remote setting hides it. Until that is known, the badge's place
 * stays free, so that nothing below it jumps.
 */
export function BadgePlace({ children }: { children: ReactNode }) {
  const [hidesBadges, isLoaded] = useFeatureFlag(FeatureFlag.HideBadgesStoreDetails);
  if (isLoaded && hidesBadges) return null;
  return (
    <View aria-hidden={!isLoaded} style={!isLoaded && tw`opacity-0`}>
      {children}
    </View>
  );
}
