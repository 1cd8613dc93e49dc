import type { ReactNode } from "react";

import { ReservationSource } from "@/api/enums";
import { StorageSpotProvider } from "@/features/booking";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { isInEnum } from "@tarvik/utils/isInEnum";

interface StoreParams {
  locationId?: string;
  ref?: string;
  reservationSource?: string;
}

function useRouteStore() {
  const { locationId, ref, reservationSource } = useRouteParams<StoreParams>().params;
  const source = isInEnum(ReservationSource, reservationSource) ? reservationSource : undefined;
  return { locationId, ref, source };
}

/**
 * The name of the query that loads the store. People who scan a sign at the store need another one.
 */
export function useStoreOperation() {
  const { source = ReservationSource.Online } = useRouteStore();
  return source === ReservationSource.Online ? "GetStorageSpot" : "GetStorageSpotForWalkIn";
}

/** Loads the store that the route names, if it names one. */
export function RouteStoreProvider({ children }: { children: ReactNode }) {
  const { locationId, ref, source } = useRouteStore();
  return (
    <StorageSpotProvider referralCode={ref} reservationSource={source} storeId={locationId}>
      {children}
    </StorageSpotProvider>
  );
}
