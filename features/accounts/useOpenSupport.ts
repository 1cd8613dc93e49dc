import { useCallback } from "react";

import { Datadog } from "@tarvik/datadog/datadog";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Intercom } from "@tarvik/intercom/intercom";
import { hasSupport } from "@tarvik/intercom/support";
import { useToast } from "@tarvik/rn-components/useToast";

export function useOpenSupport() {
  const { t } = useTranslation("rn-app");
  const toast = useToast();
  return useCallback(async () => {
    // A link can ask for support even where this build has none.
    if (!hasSupport()) return;
    Datadog.addAction("[SettingsScreen intercom] opening chat");
    try {
      await Intercom.present();
    } catch (error) {
      Datadog.addError(error);
      toast.error(t("hooks.getRegistrationError.unknown"));
      return;
    }
    Datadog.addAction("[SettingsScreen intercom] chat opened");
  }, [t, toast]);
}
