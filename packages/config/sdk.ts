/** A browser passes no launch arguments. */
export function readLaunchArguments(): Record<string, unknown> {
  return {};
}
