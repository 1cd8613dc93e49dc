import { type ComponentType, useState } from "react";

import { FeatureFlag } from "@tarvik/config/keys";
import { useFeatureFlag } from "@tarvik/flags/useFeatureFlag";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { useScreenFocusEffect } from "@tarvik/navigation/useScreenFocus";
import { useIsOtherOverlayOpen } from "@tarvik/rn-components/openOverlays";
import { Persistency, PersistencyKeys } from "@tarvik/storage/persistency";

type Modal = ComponentType<{ visible: boolean; onDismiss: () => void }>;

/** The stored mark of a device that has been asked. */
const SEEN = "0";

/** Asks once per device, after its first booking, how somebody came to know us. */
export function BrandAwarenessSurvey({ isBlocked }: { isBlocked: boolean }) {
  const { params } = useRouteParams<{ from?: string }>();
  const [isDownloadOffered, isFlagLoaded] = useFeatureFlag(
    FeatureFlag.ConfirmationAppDownloadModal,
  );
  const [Modal, setModal] = useState<Modal>();
  // Whoever stands at the lockers already has no time for it.
  const isBusy = useIsOtherOverlayOpen("BrandAwarenessModal") || isBlocked;
  const isDue = params.from === "booking" && isFlagLoaded && !isDownloadOffered && !isBusy;

  useScreenFocusEffect(() => {
    if (!isDue) return;
    let isCurrent = true;
    const askOnce = async () => {
      const mark = await Persistency.getItem(PersistencyKeys.SHOW_BRAND_AWARENESS_MODAL);
      if (mark === SEEN || !isCurrent) return;
      const { BrandAwarenessModal } = await import("./BrandAwarenessModal");
      // On a slow network somebody has opened their code by now.
      if (!isCurrent) return;
      setModal(() => BrandAwarenessModal);
      await Persistency.setItem(PersistencyKeys.SHOW_BRAND_AWARENESS_MODAL, SEEN);
    };
    // Without the device's storage it asks never, or once more; without its code, another time.
    askOnce().catch(() => undefined);
    return () => {
      isCurrent = false;
    };
  }, [isDue]);

  return Modal ? <Modal visible onDismiss={() => setModal(undefined)} /> : null;
}
