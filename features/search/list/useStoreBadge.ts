import type { ParsedStorageSpot } from "@/features/booking";
import { FeatureFlag } from "@tarvik/config/keys";
import { useFeatureFlag } from "@tarvik/flags/useFeatureFlag";
import { StoreTagType } from "@tarvik/stores/storeTags";

const hours = [StoreTagType.OpenAllTime, StoreTagType.OpenLate];

/**
 * The tag that sets a store apart, unless a remote setting hides it. Tags about opening hours are
 * left out, because the card shows the hours anyway.
 */
export function useStoreBadge({ tags }: Pick<ParsedStorageSpot, "tags">) {
  const [hidesBadges] = useFeatureFlag(FeatureFlag.HideBadgesStoreDetails);
  return hidesBadges ? undefined : tags.find(({ key }) => !hours.includes(key));
}
