import { useTranslation } from "@tarvik/i18n/useTranslation";
import { useToast } from "@tarvik/rn-components/useToast";
import { useCallback, useEffect } from "react";
import { AppState } from "react-native";

import { locationService } from "./sdk";

let isInSettings = false;

/** Opens the app's page in the system's settings. `callback` runs when people come back. */
export function useOpenSettings({ callback }: { callback?: () => void } = {}) {
  const toast = useToast();
  const { t } = useTranslation();

  useEffect(() => {
    if (!callback) return;
    const subscription = AppState.addEventListener("change", (state) => {
      if (state !== "active" || !isInSettings) return;
      isInSettings = false;
      callback();
    });
    return () => subscription.remove();
  }, [callback]);

  return useCallback(() => {
    if (!locationService.openSettings) {
      toast.show(t("screen.search.geolocationButton.subtitle"), { type: "INFO" });
      return;
    }
    isInSettings = true;
    void locationService.openSettings();
  }, [toast, t]);
}
