/** Browsers have no such permission. They ask for consent to cookies instead. */
export async function requestTrackingPermission() {}

export async function readTrackingStatus() {
  return "granted";
}
