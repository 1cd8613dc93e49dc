import AsyncStorage from "@react-native-async-storage/async-storage";

import { KEPT_KEYS, SECRET_KEYS } from "./entries";
import { PersistencyKeys } from "./persistencyKeys";
import { secretStore } from "./sdk";

export { PersistencyKeys };

const storeOf = (key: string) => (SECRET_KEYS.includes(key) ? secretStore : AsyncStorage);

interface CookieAddress {
  key: string;
  /** Accepted for callers that think in browser cookies; an entry is known by its key alone. */
  domain?: string | null;
  path?: string;
}

interface Cookie extends CookieAddress {
  value: unknown;
  expires?: { toMillis: () => number } | null;
}

/** The device's key-value store. A failing read or write rejects: the caller decides. */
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

  /** An entry that vanishes when it is read after its expiry. */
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

  /** After a crash: what may have caused it goes, what a customer can't do without stays. */
  cleanUp(exceptKeys: string[] = []) {
    return Persistency.clear([...KEPT_KEYS, ...exceptKeys]);
  },

  async clear(exceptKeys: string[] = []) {
    // Secrets are removed without a look: an entry that can't be read must go as well.
    const keys = new Set([...(await AsyncStorage.getAllKeys()), ...SECRET_KEYS]);
    await Persistency.multiRemove([...keys].filter((key) => !exceptKeys.includes(key)));
  },
};
