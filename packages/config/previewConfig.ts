import { DEFAULT_config, previewDeployDomain, webDomain } from "./baseConfig";
import { EnvVars } from "./envVars";
import { isNativeE2E, setE2EFeatureFlags } from "./isNativeE2E";
import type { AppConfig } from "./types";
import { vercelPreviewUrl } from "./vercelPreviewUrl";

const { PR_NUMBER, VERCEL_BRANCH_URL, VERCEL_GIT_COMMIT_REF } = EnvVars;

const api = PR_NUMBER ? `https://pr-${PR_NUMBER}.api.${webDomain}` : DEFAULT_config.apis.tarvik;
const pullRequestEnv = PR_NUMBER ? `preview-pr-${PR_NUMBER}` : "preview";

export const PREVIEW_config: AppConfig = {
  ...DEFAULT_config,
  id: "PREVIEW",
  testStoreId: process.env.EXPO_PUBLIC_PREVIEW_TEST_STORE_ID,
  domain: PR_NUMBER ? previewDeployDomain : DEFAULT_config.domain,
  apis: { tarvik: api },
  apps: {
    ...DEFAULT_config.apps,
    customer: VERCEL_BRANCH_URL ? `https://${VERCEL_BRANCH_URL}` : DEFAULT_config.apps.customer,
  },
  datadog: {
    ...DEFAULT_config.datadog,
    env: isNativeE2E() ? "native-e2e" : pullRequestEnv,
    enabled: true,
    tracingOrigins: [api],
  },
  // With an empty map, every remote setting has the default of its reader.
  configCat: { ...DEFAULT_config.configCat, flagOverrides: setE2EFeatureFlags({}) },
};

if (VERCEL_GIT_COMMIT_REF) {
  vercelPreviewUrl(VERCEL_GIT_COMMIT_REF, "partner").then(
    (url) => {
      PREVIEW_config.apps.partner = url;
    },
    () => {},
  );
}
