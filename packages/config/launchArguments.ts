import { EnvVars } from "./envVars";
import { readLaunchArguments } from "./sdk";

/** What the test runner passed to the native app. */
export function getLaunchArguments(): Record<string, unknown> {
  // Any app on the device may start ours with arguments, so a store build takes none.
  const isTestBuild = __DEV__ || EnvVars.ENVIRONMENT === "PREVIEW" || Boolean(EnvVars.IS_E2E_TEST);
  return isTestBuild ? readLaunchArguments() : {};
}
