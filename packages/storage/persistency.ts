import AsyncStorage from "@react-native-async-storage/async-storage";

import { KEPT_KEYS, SECRET_KEYS } from "./entries";
import { PersistencyKeys } from "./persistencyKeys";
import { secretStore } from "./sdk";

export { PersistencyKeys };

const storeOf = (key: string) => (SECRET_KEYS.includes(key) ? secretStore : AsyncStorage);

interface CookieAddress {
  key: string;
  /** These two are ignored: the key alone identifies an entry. */
  domain?: string | null;
  path?: string;
}

interface Cookie extends CookieAddress {
  value: unknown;
  expires?: { toMillis: () => number } | null;
}

/**
 * The device's key-value store. If a read or a write fails, it rejects, and the caller decides what
 * to do.
 */
export const Persistency = {
  async setItem(key: string, text: string) {
    await storeOf(key).setItem(key, text);
  },

  getItem(key: string): Promise<string | null> {
    return storeOf(key).getItem(key);
  },

  async removeItem(key: string) {
    await storeOf(key).removeItem(key);
  },

  /** Stores a value that counts as missing once it has expired. */
  setCookie({ key, value, expires }: Cookie) {
    return Persistency.setItem(key, JSON.stringify({ value, expires: expires?.toMillis() }));
  },

  async getCookie<Value = string>(key: string): Promise<Value | null> {
    const text = await Persistency.getItem(key);
    if (!text) return null;
    const entry = JSON.parse(text);
    if (entry?.expires && entry.expires <= Date.now()) {
      await Persistency.removeCookie({ key });
      return null;
    }
    return entry?.value ?? null;
  },

  removeCookie({ key }: CookieAddress) {
    return Persistency.removeItem(key);
  },

  async getAllKeys(): Promise<string[]> {
    const secrets = await Promise.all(
      SECRET_KEYS.map(async (key) => ((await secretStore.getItem(key)) === null ? [] : [key])),
    );
    return [...new Set([...(await AsyncStorage.getAllKeys()), ...secrets.flat()])];
  },

  async multiRemove(keys: string[]) {
    const secrets = keys.filter((key) => SECRET_KEYS.includes(key));
    await AsyncStorage.multiRemove(keys.filter((key) => !secrets.includes(key)));
    await Promise.all(secrets.map((key) => secretStore.removeItem(key)));
  },

  /**
   * Call this after a crash. It removes what may have caused it, and keeps what customers can't do
   * without.
   */
  cleanUp(exceptKeys: string[] = []) {
    return Persistency.clear([...KEPT_KEYS, ...exceptKeys]);
  },

  async clear(exceptKeys: string[] = []) {
    // Remove all secrets without reading them first, as one that can't be read must go, too.
    const keys = new Set([...(await AsyncStorage.getAllKeys()), ...SECRET_KEYS]);
    await Persistency.multiRemove([...keys].filter((key) => !exceptKeys.includes(key)));
  },
};
