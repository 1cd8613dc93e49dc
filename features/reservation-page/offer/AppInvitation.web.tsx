import { type ComponentType, useState } from "react";

import { FeatureFlag } from "@tarvik/config/keys";
import { useFeatureFlag } from "@tarvik/flags/useFeatureFlag";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { useScreenFocusEffect } from "@tarvik/navigation/useScreenFocus";
import { useIsOtherOverlayOpen } from "@tarvik/rn-components/openOverlays";
import { tarvikAppUrls } from "@tarvik/utils/app";
import { getMobileWebOS } from "@tarvik/utils/getMobileWebOS";
import { nop } from "@tarvik/utils/nop";

/** A phone can only get it where its store has it. Any other device sends a link to a phone. */
function canGetApp() {
  const phone = getMobileWebOS();
  return phone === "other" || Boolean(tarvikAppUrls[phone]);
}

/** Invites to get the app, once after each booking. */
export function AppInvitation({ isBlocked }: { isBlocked: boolean }) {
  const { params } = useRouteParams<{ from?: string }>();
  const navigation = useMainNavigation();
  const [isOn] = useFeatureFlag(FeatureFlag.ConfirmationAppDownloadModal);
  const [Modal, setModal] = useState<ComponentType<{ onDismiss: () => void }>>();
  const [isOver, setIsOver] = useState(false);
  const isBusy = useIsOtherOverlayOpen("AppDownloadModal") || isBlocked;
  const isDue = params.from === "booking" && isOn && !isOver && !isBusy && canGetApp();

  useScreenFocusEffect(() => {
    if (!isDue) return;
    let isCurrent = true;
    import("./AppDownloadModal").then(({ AppDownloadModal }) => {
      // On a slow network somebody has opened their code by now.
      if (isCurrent) setModal(() => AppDownloadModal);
    }, nop);
    return () => {
      isCurrent = false;
    };
  }, [isDue]);

  const dismiss = () => {
    setModal(undefined);
    setIsOver(true);
    // The address still says so after a reload, which would invite again.
    navigation.setParams({ from: "" });
  };
  return Modal ? <Modal onDismiss={dismiss} /> : null;
}
