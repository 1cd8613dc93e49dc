import { useVariant } from "./useVariant";

export function useIsFeatureEnabled(
  key: string,
  {
    defaultValue = "off",
    enabledValue = "on",
  }: { defaultValue?: string; enabledValue?: string } = {},
) {
  return useVariant(key, defaultValue).value === enabledValue;
}
