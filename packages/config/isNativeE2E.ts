import { EnvVars } from "./envVars";
import { getLaunchArguments } from "./launchArguments";

export function isNativeE2E() {
  return Boolean(getLaunchArguments().isE2E) || Boolean(EnvVars.IS_E2E_TEST);
}

/** The experiment variants that every end-to-end run starts with. */
export const E2E_VARIANTS = { "min-app-version": "off", paypal: "on" };
