/** Browsers have no such permission: cookies are asked for instead. */
export async function requestTrackingPermission() {}

export async function readTrackingStatus() {
  return "granted";
}
