import { useFailedQuery } from "@tarvik/query-cache/useFailedQuery";
import { LoadFailed } from "@tarvik/rn-app/LoadFailed";
import { ScreenLoader } from "@tarvik/rn-app/ScreenLoader";

/** Until the store is there. */
export function EntryPending() {
  const { hasFailed, retry } = useFailedQuery("GetStorageSpotForWalkIn");
  return hasFailed ? <LoadFailed onRetry={() => void retry()} /> : <ScreenLoader />;
}
