import { useQuery } from "@tanstack/react-query";
import { Analytics } from "@tarvik/analytics/analytics";
import { AmplitudeExperimentEvents } from "@tarvik/analytics/events";
import { useOnQueryResult } from "@tarvik/utils/useOnQueryResult";

import { CommonFeatureFlag } from "./commonFeatureFlag";
import { useRemoteSettings } from "./ConfigCatProvider";
import { type FlagUser, toSettingUser } from "./flagUser";
import type { SettingValue } from "./types";

interface Options extends FlagUser {
  /** The tables that name the settings to read. */
  enums: { flags: Record<string, string>; config: Record<string, string> };
}

/** All remote settings of the given tables that have a value, without a developer's overrides. */
export function useFeatureFlags({ enums, ...user }: Options) {
  const settings = useRemoteSettings();
  const settingUser = toSettingUser(user);
  const { data, isLoading, error } = useQuery({
    queryKey: ["ConfigCat", "ALL_FLAGS", settingUser, enums],
    queryFn: async () => {
      const known = [enums.flags, enums.config, CommonFeatureFlag].flatMap(Object.values);
      const values = Object.entries(await settings.getAllValues(settingUser));
      return Object.fromEntries(values.filter(([key]) => known.includes(key)));
    },
    networkMode: "offlineFirst",
  });
  useOnQueryResult(data, trackAssignments);
  return { isLoading, featureFlags: data, error };
}

function trackAssignments(featureFlags: Record<string, SettingValue>) {
  const assignments = Object.entries(featureFlags).map(([key, value]) => [
    `[Experiment] ${key}.variant`,
    String(value),
  ]);
  Analytics.track(AmplitudeExperimentEvents.Assignment, Object.fromEntries(assignments));
}
