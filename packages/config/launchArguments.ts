import { EnvVars } from "./envVars";
import { readLaunchArguments } from "./sdk";

/** What the test runner passed to the native app. */
export function getLaunchArguments(): Record<string, unknown> {
  // Any app on the device can start ours with arguments, so store builds ignore them.
  const isTestBuild = __DEV__ || EnvVars.ENVIRONMENT === "PREVIEW" || Boolean(EnvVars.IS_E2E_TEST);
  return isTestBuild ? readLaunchArguments() : {};
}
