import { type ComponentType, useState } from "react";

import { FeatureFlag } from "@tarvik/config/keys";
import { useFeatureFlag } from "@tarvik/flags/useFeatureFlag";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { useScreenFocusEffect } from "@tarvik/navigation/useScreenFocus";
import { useIsOtherOverlayOpen } from "@tarvik/rn-components/openOverlays";
import { Persistency, PersistencyKeys } from "@tarvik/storage/persistency";
import { tarvikAppUrls } from "@tarvik/utils/app";
import { getMobileWebOS } from "@tarvik/utils/getMobileWebOS";
import { nop } from "@tarvik/utils/nop";

/** Phones need an app store that has the app. Any other device sends a link to a phone. */
function canGetApp() {
  const phone = getMobileWebOS();
  return phone === "other" || Boolean(tarvikAppUrls[phone]);
}

/** What the browser stores once its user has been invited. */
const SEEN = "0";

/** Invites people to get the app: once per browser, after a booking. */
export function AppInvitation({ isBlocked }: { isBlocked: boolean }) {
  const { params } = useRouteParams<{ from?: string }>();
  const [isOn] = useFeatureFlag(FeatureFlag.ConfirmationAppDownloadModal);
  const [Modal, setModal] = useState<ComponentType<{ onDismiss: () => void }>>();
  const isBusy = useIsOtherOverlayOpen("AppDownloadModal") || isBlocked;
  const isDue = params.from === "booking" && isOn && !isBusy && canGetApp();

  useScreenFocusEffect(() => {
    if (!isDue) return;
    let isCurrent = true;
    const inviteOnce = async () => {
      const mark = await Persistency.getItem(PersistencyKeys.APP_INVITATION);
      if (mark === SEEN || !isCurrent) return;
      const { AppDownloadModal } = await import("./AppDownloadModal");
      // On a slow network, the customer may have opened the booking's code by now.
      if (!isCurrent) return;
      // Stored before the invitation shows: a browser that can't store anything never invites,
      // instead of after each booking.
      await Persistency.setItem(PersistencyKeys.APP_INVITATION, SEEN);
      setModal(() => AppDownloadModal);
    };
    inviteOnce().catch(nop);
    return () => {
      isCurrent = false;
    };
  }, [isDue]);

  return Modal ? <Modal onDismiss={() => setModal(undefined)} /> : null;
}
