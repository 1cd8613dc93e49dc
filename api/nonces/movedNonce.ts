import { inMemoryAuthToken } from "@tarvik/auth/authToken";
import { queryCacheClient } from "@tarvik/query-cache/queryCacheClient";
import { isHeaderText } from "@tarvik/utils/isHeaderText";

import {
  changeNonces,
  nonceExpiry,
  type Nonces,
  releaseReservationNonce,
  RESERVATION_NONCES_PERSISTENCE_KEY,
} from "./nonceStore";

interface Moved {
  reservation: { id: string; checkOutDate?: string | null; store?: { id: string } | null };
  nonce?: string | null;
}

async function change(next: (nonces: Nonces) => Nonces) {
  await changeNonces(next);
  await queryCacheClient.invalidateQueries({ queryKey: [RESERVATION_NONCES_PERSISTENCE_KEY] });
}

/**
 * When one booking replaces another, keeps the new one's nonce: whoever could open the old booking
 * on this device can then open the new one.
 */
export async function keepMovedNonce({ reservation, nonce }: Moved, oldId: string) {
  if (!nonce || !isHeaderText(nonce)) return;
  await change((nonces) => {
    const old = nonces.get(oldId);
    const isAccounts = old ? old.isAccounts : Boolean(inMemoryAuthToken);
    return new Map(nonces).set(reservation.id, {
      nonce,
      expiry: nonceExpiry(reservation.checkOutDate ?? ""),
      storeId: reservation.store?.id ?? "",
      ...(isAccounts && { isAccounts }),
    });
  });
}

export async function dropNonce(id: string) {
  releaseReservationNonce(id);
  await change((nonces) => new Map([...nonces].filter(([other]) => other !== id)));
}
