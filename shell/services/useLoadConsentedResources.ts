import { useEffect } from "react";

import { useAuth } from "@tarvik/auth/useAuth";
import { Config } from "@tarvik/config/config";
import { ConfigValue } from "@tarvik/config/keys";
import { useCookiePreferences } from "@tarvik/consent/useCookiePreferences";
import { Datadog } from "@tarvik/datadog/datadog";
import { useConfigValue } from "@tarvik/flags/useConfigValue";
import { useKioskStore } from "@tarvik/kiosk/useKioskStore";

import { useResources } from "./resources";

const report = (error: unknown) => Datadog.addError(error);

/** Starts monitoring and the messenger when the visitor's consent or sign-in allows them. */
export function useLoadConsentedResources() {
  const preferences = useCookiePreferences.usePreferences();
  const { authenticated } = useAuth();
  const isKiosk = useKioskStore.useEnabled();
  const { datadog, intercom } = useResources.useResourcesLoaded();
  const loadResource = useResources.useLoadResource();
  const unloadResource = useResources.useUnloadResource();
  const [sessionReplaySampleRate, isReplayRateLoaded] = useConfigValue({
    setting: ConfigValue.KioskSessionReplaySampleRate,
    defaultValue: Config.datadog.sessionReplaySampleRate,
  });
  const [sampleRate, isRateLoaded] = useConfigValue({
    setting: ConfigValue.KioskSampleRate,
    defaultValue: Config.datadog.sampleRate,
  });
  const isSettled = isReplayRateLoaded && isRateLoaded;
  const isFunctional = preferences?.functional ?? false;

  useEffect(() => {
    if (!isSettled || !isFunctional || datadog) return;
    const config = isKiosk
      ? { ...Config, datadog: { ...Config.datadog, sessionReplaySampleRate, sampleRate } }
      : Config;
    loadResource("datadog", config)
      .then(() => Datadog.addTiming("[App] Datadog loaded"))
      .catch(report);
  }, [
    isSettled,
    isFunctional,
    datadog,
    isKiosk,
    sessionReplaySampleRate,
    sampleRate,
    loadResource,
  ]);

  useEffect(() => {
    // At a kiosk, one guest's messages would open in front of the next.
    if (isKiosk) return;
    if (!preferences || !isSettled || intercom || (!isFunctional && !authenticated)) return;
    loadResource("intercom", Config)
      .then(() => Datadog.addTiming("[App] Intercom loaded"))
      .catch(report);
  }, [isKiosk, preferences, isSettled, isFunctional, authenticated, intercom, loadResource]);

  useEffect(() => {
    if (authenticated || !intercom || !preferences || isFunctional) return;
    unloadResource("intercom").catch(report);
    Datadog.addTiming("[App] Intercom unloaded");
  }, [authenticated, intercom, preferences, isFunctional, unloadResource]);
}
