import { type ReactNode, useEffect, useMemo, useState } from "react";
import { useQueryClient } from "@tanstack/react-query";

import { ReservationSource } from "@/api/enums";
import { StorageSpotProvider, useAcceptsDirectPayments, useStorageSpot } from "@/features/booking";
import { useKioskStore } from "@tarvik/kiosk/useKioskStore";
import { createNonNullableContext } from "@tarvik/utils/createNonNullableContext";

const SECOND = 1000;
const MINUTE = 60 * SECOND;
const HOUR = 60 * MINUTE;

interface KioskStoreState {
  /** The store has left the partners: nothing can be booked here. */
  isGone: boolean;
  /** Hours and products may have changed since the last guest; a refusal says that they have. */
  refresh: () => void;
}

const [KioskStoreContext, useKioskStoreState] =
  createNonNullableContext<KioskStoreState>("KioskStoreState");
export { useKioskStoreState };

/** The store at whose counter the tablet stands, for months without a restart. */
export function KioskStoreProvider({ children }: { children: ReactNode }) {
  const storeId = useKioskStore.useStoreId() ?? "";
  const [isNotFound, setIsNotFound] = useState(false);
  return (
    <StorageSpotProvider
      storeId={storeId}
      reservationSource={ReservationSource.PartnerAcquired}
      refreshMs={HOUR}
      // No other screen could help: the tablet stands where it stands.
      onNotFound={() => setIsNotFound(true)}
    >
      <Watch isNotFound={isNotFound}>{children}</Watch>
    </StorageSpotProvider>
  );
}

function Watch({ isNotFound, children }: { isNotFound: boolean; children: ReactNode }) {
  const queryClient = useQueryClient();
  const store = useStorageSpot();
  const hasStore = store !== undefined;
  // Read here, the setting is known when the summary shows: cash doesn't come late to the choice.
  useAcceptsDirectPayments(store);
  const isGone = isNotFound && !hasStore;

  const value = useMemo(() => {
    const queryKey = ["GetStorageSpotForWalkIn"];
    const refresh = () => {
      // What was answered for other bags would bring back a store that is gone.
      queryClient.removeQueries({ queryKey, type: "inactive" });
      void queryClient.invalidateQueries({ queryKey }, { cancelRefetch: false });
    };
    return { isGone, refresh };
  }, [queryClient, isGone]);

  const { refresh } = value;
  useEffect(() => {
    if (hasStore) return;
    const timer = setInterval(refresh, isGone ? 10 * MINUTE : 30 * SECOND);
    return () => clearInterval(timer);
  }, [hasStore, isGone, refresh]);

  return <KioskStoreContext value={value}>{children}</KioskStoreContext>;
}
