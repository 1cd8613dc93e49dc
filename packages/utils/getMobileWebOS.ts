/** "other" in the phone app, which has no user agent. */
export function getMobileWebOS(): "android" | "ios" | "other" {
  const userAgent = globalThis.navigator?.userAgent ?? "";
  if (/android/i.test(userAgent)) return "android";
  return /iPad|iPhone|iPod/.test(userAgent) ? "ios" : "other";
}
