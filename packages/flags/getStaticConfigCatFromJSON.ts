import {
  createFlagOverridesFromMap,
  getClient,
  OverrideBehaviour,
  PollingMode,
} from "@configcat/sdk";

import type { SettingValue } from "./types";

/** The remote-configuration service's own client, which answers from these settings only. */
export function getStaticConfigCatFromJSON(key: string, json: Record<string, SettingValue>) {
  return getClient(key, PollingMode.LazyLoad, {
    flagOverrides: createFlagOverridesFromMap(json, OverrideBehaviour.LocalOnly),
  });
}
