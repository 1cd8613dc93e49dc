import { useState } from "react";

import { FeatureFlag } from "@tarvik/config/keys";
import { useFeatureFlag } from "@tarvik/flags/useFeatureFlag";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { useScreenFocusEffect } from "@tarvik/navigation/useScreenFocus";
import { lazyPart } from "@tarvik/rn-app/lazyPart";
import { useIsOtherOverlayOpen } from "@tarvik/rn-components/openOverlays";
import { Persistency, PersistencyKeys } from "@tarvik/storage/persistency";

const BrandAwarenessModal = lazyPart(
  async () => (await import("./BrandAwarenessModal")).BrandAwarenessModal,
  null,
  null,
);

/** The stored mark of a device that has been asked. */
const SEEN = "0";

/** Asks once per device, after its first booking, how somebody came to know us. */
export function BrandAwarenessSurvey({ isBlocked }: { isBlocked: boolean }) {
  const { params } = useRouteParams<{ from?: string }>();
  const [isDownloadOffered, isFlagLoaded] = useFeatureFlag(
    FeatureFlag.ConfirmationAppDownloadModal,
  );
  const [isShown, setIsShown] = useState(false);
  // Whoever stands at the lockers already has no time for it.
  const isBusy = useIsOtherOverlayOpen("BrandAwarenessModal") || isBlocked;
  const isDue = params.from === "booking" && isFlagLoaded && !isDownloadOffered && !isBusy;

  useScreenFocusEffect(() => {
    if (!isDue) return;
    let isCurrent = true;
    const askOnce = async () => {
      const mark = await Persistency.getItem(PersistencyKeys.SHOW_BRAND_AWARENESS_MODAL);
      if (mark === SEEN || !isCurrent) return;
      setIsShown(true);
      await Persistency.setItem(PersistencyKeys.SHOW_BRAND_AWARENESS_MODAL, SEEN);
    };
    // Without the device's storage it asks never, or once more.
    askOnce().catch(() => undefined);
    return () => {
      isCurrent = false;
    };
  }, [isDue]);

  return isShown ? <BrandAwarenessModal visible onDismiss={() => setIsShown(false)} /> : null;
}
