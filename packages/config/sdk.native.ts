import { LaunchArguments } from "react-native-launch-arguments";

import { isDevelopmentHost } from "./isDevelopmentHost";

export function readLaunchArguments(): Record<string, unknown> {
  return isDevelopmentHost ? {} : LaunchArguments.value<Record<string, unknown>>();
}
