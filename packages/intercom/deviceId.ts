import { randomUuid } from "@tarvik/analytics/randomUuid";
import { Persistency, PersistencyKeys } from "@tarvik/storage/persistency";

const KEY = PersistencyKeys.MESSENGER_DEVICE_ID;

export const DEVICE = "device-";
export const isDeviceId = (userId: string) => userId.startsWith(DEVICE);

let deviceId: Promise<string> | undefined;

/**
 * The id of somebody who is signed out. The messenger shows past conversations to anybody who has
 * their id, so only this device may know it. The anonymous id won't do, as any link can set it.
 */
export function getMessengerDeviceId() {
  deviceId ??= readOrMake();
  return deviceId;
}

async function readOrMake() {
  const kept = await Persistency.getItem(KEY).catch(() => null);
  if (kept) return kept;
  const made = DEVICE + randomUuid();
  await Persistency.setItem(KEY, made).catch(() => undefined);
  return made;
}
