import { Analytics } from "@tarvik/analytics/analytics";
import { AmplitudeExperimentEvents } from "@tarvik/analytics/events";
import { Datadog } from "@tarvik/datadog/datadog";

const reported = new Map<string, string | undefined>();

/** Tells analytics and monitoring which variant this person sees, once for every change. */
export function trackExperimentOnce({ setting, value }: { setting: string; value: unknown }) {
  if (!setting.startsWith("feature_")) return false;
  const text = JSON.stringify(value);
  if (reported.get(setting) === text) return false;
  reported.set(setting, text);
  Analytics.track(AmplitudeExperimentEvents.Exposure, {
    flag_key: setting,
    variant: String(value),
  });
  void Datadog.addFeatureFlagEvaluation(setting, value);
  return true;
}
