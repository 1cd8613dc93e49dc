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

/** The store that the route is about; none where it names none. */
export function RouteStoreProvider({ children }: { children: ReactNode }) {
  const { locationId, ref, reservationSource } = useRouteParams<StoreParams>().params;
  return (
    <StorageSpotProvider
      referralCode={ref}
      reservationSource={
        isInEnum(ReservationSource, reservationSource) ? reservationSource : undefined
      }
      storeId={locationId}
    >
      {children}
    </StorageSpotProvider>
  );
}
