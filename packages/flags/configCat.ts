import { queryCacheClient } from "@tarvik/query-cache/queryCacheClient";
import { Persistency } from "@tarvik/storage/persistency";
import { sleep } from "@tarvik/utils/sleep";

import type { RemoteSettings, SettingValue } from "./types";

const MAX_AGE_S = 300;
const REQUEST_TIMEOUT_MS = 10_000;
/** How long the very first start waits for the settings. After that, it uses the defaults. */
const FIRST_COPY_MS = 3000;

/** Connects to the service. Its library is the same for phones and browsers. */
export async function createConfigCat(key: string, logLevel: number): Promise<RemoteSettings> {
  const { ClientCacheState, createConsoleLogger, getClient, PollingMode, User } =
    await import("@configcat/sdk");
  const client = getClient(key, PollingMode.LazyLoad, {
    cacheTimeToLiveSeconds: MAX_AGE_S,
    requestTimeoutMs: REQUEST_TIMEOUT_MS,
    logger: createConsoleLogger(logLevel),
    cache: { get: Persistency.getItem, set: Persistency.setItem },
  });
  client.on("configChanged", () => {
    void queryCacheClient.invalidateQueries({ queryKey: ["ConfigCat"] });
  });
  const toUser = ({
    identifier,
    email,
    country,
    custom,
  }: Parameters<RemoteSettings["getValue"]>[1]) => new User(identifier, email, country, custom);

  /**
   * Returns the settings that the last run has stored, and loads new ones meanwhile. If these
   * differ, `configChanged` makes the screens read them again.
   */
  async function getSettings() {
    const latest = client.getAllKeysAsync();
    await client.waitForReady();
    if (client.snapshot().cacheState === ClientCacheState.NoFlagData) {
      await Promise.race([latest, sleep(FIRST_COPY_MS)]);
    }
    return client.snapshot();
  }

  return {
    getValue: async (setting, user) =>
      (await getSettings()).getValue<SettingValue | null>(setting, null, toUser(user)) ?? null,
    async getAllValues(user) {
      const settings = await getSettings();
      const values = settings
        .getAllKeys()
        .map((name) => [name, settings.getValue<SettingValue | null>(name, null, toUser(user))]);
      return Object.fromEntries(values);
    },
  };
}
