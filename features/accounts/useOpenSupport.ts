import { useCallback } from "react";

import { Datadog } from "@tarvik/datadog/datadog";
import { Intercom } from "@tarvik/intercom/intercom";
import { hasSupport } from "@tarvik/intercom/support";
import { useSupportAwayText } from "@tarvik/rn-app/useSupportAwayText";
import { useToast } from "@tarvik/rn-components/useToast";

export function useOpenSupport() {
  const awayText = useSupportAwayText();
  const toast = useToast();
  return useCallback(async () => {
    // A link can ask for support even where this build has none.
    if (!hasSupport()) return;
    Datadog.addAction("[SettingsScreen intercom] opening chat");
    try {
      await Intercom.present();
    } catch (error) {
      Datadog.addError(error);
      toast.error(awayText);
      return;
    }
    Datadog.addAction("[SettingsScreen intercom] chat opened");
  }, [awayText, toast]);
}
