import { createContext, type PropsWithChildren, useContext, useState } from "react";

import { createConfigCat } from "./configCat";
import type { RemoteSettings, SettingValue } from "./types";

interface Props {
  config: {
    key: string;
    /** When given, only these values count and the service is never asked. */
    flagOverrides?: Record<string, SettingValue | undefined>;
  };
  logLevel?: number;
}

const SILENT = -1;

function fromMap(values: Record<string, SettingValue | undefined>): RemoteSettings {
  const given = Object.entries(values).flatMap(([key, value]) =>
    value === undefined ? [] : [[key, value] as const],
  );
  const map = new Map(given);
  return {
    getValue: async (setting) => map.get(setting) ?? null,
    getAllValues: async () => Object.fromEntries(map),
  };
}

function fromService(key: string, logLevel: number): RemoteSettings {
  let service: Promise<RemoteSettings> | undefined;
  const load = () => {
    service ??= createConfigCat(key, logLevel).catch((error) => {
      service = undefined;
      throw error;
    });
    return service;
  };
  return {
    getValue: async (setting, user) => (await load()).getValue(setting, user),
    getAllValues: async (user) => (await load()).getAllValues(user),
  };
}

const RemoteSettingsContext = createContext(fromMap({}));

export const useRemoteSettings = () => useContext(RemoteSettingsContext);

/** Where the screens' remote settings come from; fixed for the life of the provider. */
export function ConfigCatProvider({
  config,
  logLevel = SILENT,
  children,
}: PropsWithChildren<Props>) {
  const [settings] = useState(() =>
    config.flagOverrides || !config.key
      ? fromMap(config.flagOverrides ?? {})
      : fromService(config.key, logLevel),
  );
  return (
    <RemoteSettingsContext.Provider value={settings}>{children}</RemoteSettingsContext.Provider>
  );
}
