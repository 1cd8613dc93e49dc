/**
 * Values that are fixed when the app is built. Write each one out, because the bundler replaces
 * only literal `process.env.EXPO_PUBLIC_...` expressions.
 */
export const EnvVars = {
  TARVIK_DOMAIN: process.env.EXPO_PUBLIC_TARVIK_DOMAIN,
  BUILD_PROFILE: process.env.EXPO_PUBLIC_BUILD_PROFILE,
  COMMIT_SHA: process.env.EXPO_PUBLIC_COMMIT_SHA,
  ENVIRONMENT: process.env.EXPO_PUBLIC_ENVIRONMENT,
  IS_E2E_TEST: process.env.EXPO_PUBLIC_IS_E2E_TEST,
  PR_NUMBER: process.env.EXPO_PUBLIC_PR_NUMBER,
  VERCEL_BRANCH_URL: process.env.EXPO_PUBLIC_VERCEL_BRANCH_URL,
  VERCEL_DEPLOYMENT_ID: process.env.EXPO_PUBLIC_VERCEL_DEPLOYMENT_ID,
  VERCEL_GIT_COMMIT_REF: process.env.EXPO_PUBLIC_VERCEL_GIT_COMMIT_REF,
  VERCEL_SKEW_PROTECTION_ENABLED: process.env.EXPO_PUBLIC_VERCEL_SKEW_PROTECTION_ENABLED,
};
