import { createZustandStore } from "@tarvik/storage/createZustandStore";
import { PersistencyKeys } from "@tarvik/storage/persistencyKeys";

import type { SettingValue } from "./types";

interface FeatureFlagOverridesState {
  flagOverrides: Record<string, SettingValue>;
  addFlag: (key: string, value: SettingValue) => void;
  removeFlag: (key: string) => void;
  clear: () => void;
}

/** Remote settings that a developer has set on this device. */
export const useFeatureFlagOverrides = createZustandStore<FeatureFlagOverridesState>({
  name: "useFeatureFlagOverrides",
  persistStore: { key: PersistencyKeys.FLAG_OVERRIDES },
  initializer: (set) => ({
    flagOverrides: {},
    addFlag: (key, value) =>
      set(({ flagOverrides }) => ({ flagOverrides: { ...flagOverrides, [key]: value } })),
    removeFlag: (key) =>
      set(({ flagOverrides: { [key]: _, ...others } }) => ({ flagOverrides: others })),
    clear: () => set({ flagOverrides: {} }),
  }),
});
