import { previewDeployDomain } from "./baseConfig";
import { EnvVars } from "./envVars";
import { isNativeE2E } from "./isNativeE2E";
import { PREVIEW_config } from "./previewConfig";
import { PRODUCTION_config } from "./productionConfig";
import type { AppConfig } from "./types";
import { USER_config } from "./userConfig";

const previewWebHosts = [previewDeployDomain, new URL(PREVIEW_config.apps.marketing).hostname];

/**
 * The current settings. Read them where you use them, and don't copy them: while the app starts, a
 * stored choice of environment replaces them.
 */
export let Config: AppConfig;

export function loadConfig(env: string | null | undefined) {
  Config = getConfig({
    env,
    hostname: process.env.EXPO_OS === "web" ? globalThis.location?.hostname : undefined,
    isE2ETest: isNativeE2E(),
    configs: { production: PRODUCTION_config, preview: PREVIEW_config, user: USER_config },
  });
}

export function getConfig({
  env,
  hostname,
  isE2ETest,
  configs,
}: {
  env: string | null | undefined;
  hostname: string | undefined;
  isE2ETest: boolean;
  configs: { production: AppConfig; preview: AppConfig; user?: AppConfig };
}): AppConfig {
  const isPreviewHost = previewWebHosts.some((host) => hostname?.includes(host));
  if (isPreviewHost || isE2ETest) return configs.preview;
  if (env === "PRODUCTION") return configs.production;
  if (env === "PREVIEW") return configs.preview;
  return configs.user ?? configs.production;
}

loadConfig(EnvVars.ENVIRONMENT);
