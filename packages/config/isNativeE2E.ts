import { EnvVars } from "./envVars";
import { getLaunchArguments } from "./launchArguments";

export function isNativeE2E() {
  return Boolean(getLaunchArguments().isE2E) || Boolean(EnvVars.IS_E2E_TEST);
}

/** Returns the given remote settings in an end-to-end run, and nothing in any other. */
export const setE2EFeatureFlags = <Flags>(flags: Flags) => (isNativeE2E() ? flags : undefined);

/** The experiment variants that every end-to-end run starts with. */
export const E2E_VARIANTS = { "min-app-version": "off", paypal: "on" };
