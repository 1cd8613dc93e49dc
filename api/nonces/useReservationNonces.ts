import { useQuery, useQueryClient } from "@tanstack/react-query";
import { inMemoryAuthToken } from "@tarvik/auth/authToken";
import { Settings } from "@tarvik/utils/dateTime";
import { isHeaderText } from "@tarvik/utils/isHeaderText";
import { useEffect, useMemo } from "react";

import {
  changeNonces,
  followBooking,
  isAtStore,
  isHeld,
  isSure,
  liveOnly,
  type NonceEntry,
  nonceExpiry,
  type Nonces,
  readNonces,
  releaseReservationNonce,
  RESERVATION_NONCES_PERSISTENCE_KEY,
  type StayState,
} from "./nonceStore";

interface BookedReservation {
  id: string;
  /** Absent if the booking belongs to no account. */
  userId?: string | null;
  checkOutDate?: string | null;
  store?: { id: string } | null;
}

const queryKey = [RESERVATION_NONCES_PERSISTENCE_KEY];

/** The reservations that this device may change without a sign-in. */
export function useReservationNonces() {
  const queryClient = useQueryClient();
  const { data } = useQuery({
    queryKey,
    queryFn: async () => Object.fromEntries(await readNonces()),
    notifyOnChangeProps: ["data"],
  });

  const { cleanUp, changes } = useMemo(() => {
    // Callers needn't wait for a write: changes run one after another, and requests wait for the
    // last.
    const change = async (next: (nonces: Nonces) => Nonces) => {
      if (await changeNonces(next)) await queryClient.invalidateQueries({ queryKey });
    };

    const changes = {
      /**
       * Keeps a new booking's nonce, or a link's once its reservation has loaded. Pass `isAccounts`
       * when booking for an account: the person may have signed out before the reply arrives.
       */
      setNonce(
        { id, userId, checkOutDate, store }: BookedReservation,
        nonce: string,
        isAccounts = Boolean(userId && inMemoryAuthToken),
      ) {
        if (!isHeaderText(nonce)) return;
        const fromLink = isHeld(id, nonce);
        const expiry = nonceExpiry(checkOutDate ?? "");
        const isPast = Date.parse(expiry) <= Settings.now();
        const entry: NonceEntry = {
          nonce,
          // If a link is opened after its nonce would have expired, count from now. Otherwise a
          // late guest would lose the booking on the next reload.
          expiry: fromLink && isPast ? nonceExpiry("") : expiry,
          storeId: store?.id ?? "",
          ...(fromLink && { fromLink }),
        };
        void change((nonces) => {
          const current = nonces.get(id);
          if (fromLink && current && isSure(current)) return nonces;
          const goesWithAccount = current ? current.isAccounts : isAccounts;
          return new Map(nonces).set(id, goesWithAccount ? { ...entry, isAccounts: true } : entry);
        });
      },

      /**
       * Follows the booking when its check-out changes, and notes whether the store has the bags.
       */
      updateNonceData(
        id: string,
        { checkOutDate }: Pick<BookedReservation, "checkOutDate">,
        stay?: StayState,
      ) {
        if (!checkOutDate) return;
        void change((nonces) => {
          const current = nonces.get(id);
          if (!current) return nonces;
          return new Map(nonces).set(id, followBooking(current, { checkOutDate, stay }));
        });
      },

      removeNonce(id: string) {
        releaseReservationNonce(id);
        void change((nonces) => new Map([...nonces].filter(([other]) => other !== id)));
      },
    };
    return { changes, cleanUp: () => void change((nonces) => nonces) };
  }, [queryClient]);

  useEffect(() => {
    if (data) cleanUp();
  }, [data, cleanUp]);

  return useMemo(() => {
    const nonces: Nonces = new Map(Object.entries(data ?? {}));
    return {
      ...changes,
      hasLoadedNonces: data !== undefined,
      reservationNonces: Object.fromEntries(liveOnly(nonces)),
      getNonce: (id: string) => liveOnly(nonces).get(id)?.nonce,
      /** Reservations whose stay at the store is not over. The one that ends first comes first. */
      getReservationIdsForStore: (storeId: string) =>
        [...nonces]
          .filter(([, entry]) => entry.storeId === storeId && isAtStore(entry))
          .sort(([, a], [, b]) => Date.parse(a.expiry) - Date.parse(b.expiry))
          .map(([id]) => id),
    };
  }, [data, changes]);
}
