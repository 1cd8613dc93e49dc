export { CommonFeatureFlag } from "./commonFeatureFlag";
export { ConfigCatProvider } from "./ConfigCatProvider";
export { FeatureFlagClient } from "./featureFlagClient";
export { FeatureFlagServerClient } from "./featureFlagServerClient";
export { featureFlagsLoader } from "./featureFlagsLoader";
export { FeatureFlagsProvider } from "./FeatureFlagsProvider";
export { FlagUserEmailContext } from "./flagUser";
export { getStaticConfigCatFromJSON } from "./getStaticConfigCatFromJSON";
export { MockConfigCatProvider, withFeatureFlags } from "./MockConfigCatProvider";
export { OverrideBehaviour } from "./overrideBehaviour";
export { parseConfigString } from "./parseConfigString";
export { useConfigValue } from "./useConfigValue";
export { useFeatureFlag } from "./useFeatureFlag";
export { useFeatureFlags } from "./useFeatureFlags";
export { useFeatureFlagOverrides } from "./useFeatureFlagOverrides";
export { useFeatureFlagUserMatchers } from "./useFeatureFlagUserMatchers";
export { useIsFeatureEnabled } from "./useIsFeatureEnabled";
export { useSearchCountry } from "./useSearchCountry";
export { useVariant } from "./useVariant";
export {
  OverrideMode,
  setE2EVariantOverrides,
  setVariantOverrides,
  useVariantOverrides,
} from "./useVariantOverrides";
export { useVariants } from "./useVariants";
