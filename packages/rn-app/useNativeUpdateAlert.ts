import { useCallback, useEffect, useRef } from "react";
import { Alert } from "react-native";

import { Analytics } from "@tarvik/analytics/analytics";
import { AppUpdateEvents } from "@tarvik/analytics/events";
import { Datadog } from "@tarvik/datadog/datadog";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { useKioskStore } from "@tarvik/kiosk/useKioskStore";

import { type NativeUpdate, Updates } from "./updates";

export function useNativeUpdateAlert() {
  const { t } = useTranslation("rn-app");

  const displayUpdateAlert = useCallback(
    ({ nativeUpdate, cancelable }: { nativeUpdate: NativeUpdate; cancelable: boolean }) => {
      const properties = { ...nativeUpdate };
      if (useKioskStore.getState().enabled) {
        // Guests can't update a store's tablet.
        Datadog.addError("[@tarvik/kiosk] the tablet needs a newer app", properties);
        return;
      }
      const later = {
        text: t("cmp.errorBoundary.appUpdateAlertCancelBtn"),
        onPress: () => Analytics.track(AppUpdateEvents.AppUpdateAlertDismiss, properties),
      };
      const update = {
        text: t("cmp.errorBoundary.appUpdateAlertUpdateBtn"),
        onPress: () => {
          Analytics.track(AppUpdateEvents.AppUpdateAlertUpdatePressed, properties);
          void Updates.openAppStore();
        },
      };
      Analytics.track(AppUpdateEvents.AppUpdateAlertDisplayed, properties);
      Alert.alert(
        t("cmp.errorBoundary.appUpdateAlertTitle"),
        t("cmp.errorBoundary.appUpdateAlertDescription"),
        cancelable ? [later, update] : [update],
        { cancelable },
      );
    },
    [t],
  );

  return { displayUpdateAlert };
}

/** Sends the user to the store when the installed build is older than `minVersion`. */
export function useMinNativeVersionAlert(minVersion: string | undefined) {
  const { displayUpdateAlert } = useNativeUpdateAlert();
  const hasChecked = useRef(false);

  useEffect(() => {
    if (hasChecked.current || !Updates.isVersionGt(minVersion, Updates.nativeVersion)) return;
    hasChecked.current = true;
    void Updates.needNativeUpdate().then((nativeUpdate) => {
      if (nativeUpdate.isNeeded) displayUpdateAlert({ nativeUpdate, cancelable: false });
    });
  }, [minVersion, displayUpdateAlert]);
}
