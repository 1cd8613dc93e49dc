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

/** The operation that loads the route's store: whoever comes from a sign is asked about apart. */
export function useStoreOperation() {
  const { source = ReservationSource.Online } = useRouteStore();
  return source === ReservationSource.Online ? "GetStorageSpot" : "GetStorageSpotForWalkIn";
}

/** The store that the route is about; none where it names none. */
export function RouteStoreProvider({ children }: { children: ReactNode }) {
  const { locationId, ref, source } = useRouteStore();
  return (
    <StorageSpotProvider referralCode={ref} reservationSource={source} storeId={locationId}>
      {children}
    </StorageSpotProvider>
  );
}
