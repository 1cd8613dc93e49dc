import { useEffect, useEffectEvent, useRef } from "react";

import { useTarvikSdk } from "@/api/hooks";
import {
  changeBasketDates,
  findBegun,
  getBasket,
  isEnded,
  type ParsedStorageSpot,
  renewOffer,
  toResumed,
  unfinishedBookings,
} from "@/features/booking";
import { useUser } from "@/features/customer";
import { useAuth } from "@tarvik/auth/useAuth";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useAskScreenFocus } from "@tarvik/navigation/useScreenFocus";
import { nop } from "@tarvik/utils/nop";
import { useNow } from "@tarvik/utils/useNow";

/**
 * After an interrupted payment, the time of the drop-off may pass. To the back end, a later one is
 * another stay, and the unpaid booking keeps its place. So the unpaid booking's times return and
 * stay, unless the customer has chosen others: then a press pays that booking.
 */
export function useBegunStay(store: ParsedStorageSpot, isAllowed: boolean) {
  const { authenticated } = useAuth();
  const profileId = useUser().user.id ?? undefined;
  const userId = authenticated ? profileId : undefined;
  const sdk = useTarvikSdk();
  const { setParams } = useMainNavigation();
  const minute = useNow();
  const isFocused = useAskScreenFocus();
  const isRenewed = useRef(false);

  const resume = useEffectEvent(async (isCurrent: () => boolean) => {
    const begun = await findBegun({ memory: unfinishedBookings, userId, store, getBasket });
    // The basket belongs to the screen in front.
    if (!begun || !isCurrent() || !isFocused()) return;
    changeBasketDates(toResumed(begun));
    // Do this only once: if the old booking can't be cancelled any more, a press on "Pay" tells so,
    // and the next one pays without that promise.
    if (begun.replaces && !isRenewed.current) {
      isRenewed.current = true;
      renewOffer(begun);
      setParams({ replaces: begun.replaces.id });
    }
    if ((await isEnded(sdk, begun)) && isCurrent()) await unfinishedBookings.forget(begun);
  });

  useEffect(() => {
    if (!isAllowed) return;
    let isCurrent = true;
    resume(() => isCurrent).catch(nop);
    return () => {
      isCurrent = false;
    };
  }, [store.id, userId, isAllowed, minute]);
}
