export { Config, getConfig, loadConfig } from "./config";
export { EnvVars } from "./envVars";
export { E2E_VARIANTS, isNativeE2E, setE2EFeatureFlags } from "./isNativeE2E";
export { ConfigValue, Feature, FeatureFlag } from "./keys";
export { getLaunchArguments } from "./launchArguments";
export { getAppVersionHeaderValue, nativeVersion } from "./nativeVersion";
export type { AppConfig } from "./types";
export { vercelPreviewUrl } from "./vercelPreviewUrl";
