import { Analytics } from "@tarvik/analytics/analytics";
import { AmplitudeExperimentEvents } from "@tarvik/analytics/events";
import { Datadog } from "@tarvik/datadog/datadog";

import { toVariant } from "./toVariant";
import type { Experiments, ExperimentSettings, ExperimentUser, Exposure, Variant } from "./types";

export interface FeatureFlagUser {
  anonymousId: string;
  realUserId?: string;
  targetingAttributes: Record<string, string | null | undefined>;
}

export interface FeatureFlagSettings extends ExperimentSettings {
  isAutoExposureTrackingEnabled: boolean;
}

let experiments: Experiments | undefined;
/** Reported since the last refresh. */
const seenExposures = new Set<string>();

/** The app's access to the experiment service. Before `init` every key reads its fallback. */
export const FeatureFlagClient = {
  async init({
    user,
    isAutoExposureTrackingEnabled,
    ...settings
  }: FeatureFlagSettings & { user: FeatureFlagUser }) {
    const { createExperiments } = await import("./sdk");
    experiments = createExperiments(settings, (exposure) => {
      if (isAutoExposureTrackingEnabled) trackExposureOnce(exposure);
    });
    await experiments.start(toExperimentUser(user));
    seenExposures.clear();
  },

  async updateUser(user: FeatureFlagUser) {
    try {
      await experiments?.updateUser(toExperimentUser(user));
      seenExposures.clear();
    } catch {
      // The last variants stay in force until a later refresh succeeds.
    }
  },

  getVariant(key: string, fallback: string | Variant): Variant {
    const fallbackVariant = toVariant(fallback);
    const answer = experiments?.getVariant(key, fallbackVariant) ?? fallbackVariant;
    return { value: answer.value ?? fallbackVariant.value, payload: answer.payload };
  },

  getAllVariants: (): Record<string, Variant> => experiments?.getAllVariants() ?? {},
};

function toExperimentUser(user: FeatureFlagUser): ExperimentUser {
  const attributes = Object.entries(user.targetingAttributes).filter(
    (entry): entry is [string, string] => entry[1] != null,
  );
  return {
    device_id: user.anonymousId,
    user_id: user.realUserId,
    user_properties: Object.fromEntries(attributes),
  };
}

function trackExposureOnce(exposure: Exposure) {
  const id = [exposure.experiment_key, exposure.flag_key, exposure.variant].join("/");
  if (seenExposures.has(id)) return;
  seenExposures.add(id);
  Analytics.track(AmplitudeExperimentEvents.Exposure, { ...exposure });
  void Datadog.addFeatureFlagEvaluation(exposure.flag_key, exposure.variant);
}
