import { randomUuid } from "@tarvik/analytics/randomUuid";
import { Persistency } from "@tarvik/storage/persistency";

const KEY = "messenger_device_id";

export const DEVICE = "device-";
export const isDeviceId = (userId: string) => userId.startsWith(DEVICE);

let deviceId: Promise<string> | undefined;

/**
 * The messenger shows past conversations to whoever brings their id. A signed-out person is
 * therefore known by an id that only this device made, and never by the anonymous id, which
 * any link can set.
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
