import { Persistency } from "@tarvik/storage/persistency";

import type { RemoteSettings, SettingValue } from "./types";

const MAX_AGE_S = 300;
const REQUEST_TIMEOUT_MS = 10_000;

/** The service's library serves phones and browsers alike. */
export async function createConfigCat(key: string, logLevel: number): Promise<RemoteSettings> {
  const { createConsoleLogger, getClient, PollingMode, User } = await import("@configcat/sdk");
  const client = getClient(key, PollingMode.LazyLoad, {
    cacheTimeToLiveSeconds: MAX_AGE_S,
    requestTimeoutMs: REQUEST_TIMEOUT_MS,
    logger: createConsoleLogger(logLevel),
    // The copy of the last run answers at once when the network is bad.
    cache: { get: Persistency.getItem, set: Persistency.setItem },
  });
  const toUser = ({
    identifier,
    email,
    country,
    custom,
  }: Parameters<RemoteSettings["getValue"]>[1]) => new User(identifier, email, country, custom);

  return {
    getValue: async (setting, user) =>
      (await client.getValueAsync<SettingValue | null>(setting, null, toUser(user))) ?? null,
    getAllValues: async (user) => {
      const values = await client.getAllValuesAsync(toUser(user));
      return Object.fromEntries(
        values.map(({ settingKey, settingValue }) => [settingKey, settingValue as SettingValue]),
      );
    },
  };
}
