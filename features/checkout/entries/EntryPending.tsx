import { useFailedQuery } from "@tarvik/query-cache/useFailedQuery";
import { LoadFailed } from "@tarvik/rn-app/LoadFailed";
import { ScreenLoader } from "@tarvik/rn-app/ScreenLoader";
import { tw } from "@tarvik/theme/tw";

/** Shown until the store has loaded. */
export function EntryPending() {
  const { hasFailed, retry } = useFailedQuery("GetStorageSpotForWalkIn");
  if (!hasFailed) return <ScreenLoader />;
  return <LoadFailed onRetry={() => void retry()} style={tw`flex-1 justify-center`} />;
}
