import { type ComponentType, useState } from "react";

import { FeatureFlag } from "@tarvik/config/keys";
import { useFeatureFlag } from "@tarvik/flags/useFeatureFlag";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { useScreenFocusEffect } from "@tarvik/navigation/useScreenFocus";
import { useIsOtherOverlayOpen } from "@tarvik/rn-components/openOverlays";
import { Persistency, PersistencyKeys } from "@tarvik/storage/persistency";

type Modal = ComponentType<{ visible: boolean; onDismiss: () => void }>;

/** What the device stores once its user has been asked. */
const SEEN = "0";

/** Asks once per device, after its first booking, how the customer heard of us. */
export function BrandAwarenessSurvey({ isBlocked }: { isBlocked: boolean }) {
  const { params } = useRouteParams<{ from?: string }>();
  const [isDownloadOffered, isFlagLoaded] = useFeatureFlag(
    FeatureFlag.ConfirmationAppDownloadModal,
  );
  const [Modal, setModal] = useState<Modal>();
  // Customers who are already at the lockers have no time for a survey.
  const isBusy = useIsOtherOverlayOpen("BrandAwarenessModal") || isBlocked;
  const isDue = params.from === "booking" && isFlagLoaded && !isDownloadOffered && !isBusy;

  useScreenFocusEffect(() => {
    if (!isDue) return;
    let isCurrent = true;
    const askOnce = async () => {
      const mark = await Persistency.getItem(PersistencyKeys.SHOW_BRAND_AWARENESS_MODAL);
      if (mark === SEEN || !isCurrent) return;
      const { BrandAwarenessModal } = await import("./BrandAwarenessModal");
      // On a slow network, the customer may have opened the booking's code by now.
      if (!isCurrent) return;
      setModal(() => BrandAwarenessModal);
      await Persistency.setItem(PersistencyKeys.SHOW_BRAND_AWARENESS_MODAL, SEEN);
    };
    // If the device can't store anything, it asks never or once more. If the code doesn't load, it
    // asks after another booking.
    askOnce().catch(() => undefined);
    return () => {
      isCurrent = false;
    };
  }, [isDue]);

  return Modal ? <Modal visible onDismiss={() => setModal(undefined)} /> : null;
}
