/*
 * Decides where remote settings come from and hands them to components through a context. Given
 * values and the service both take the form of `RemoteSettings`, so they can be used alone or laid
 * over each other. In all of them, null means that a setting has no value, which is what lets the
 * next layer answer.
 */
import { createContext, type PropsWithChildren, useContext, useState } from "react";

import { createConfigCat } from "./configCat";
import { OverrideBehaviour } from "./overrideBehaviour";
import type { RemoteSettings, SettingValue } from "./types";

interface Props {
  config: {
    key: string;
    /**
     * If given, only these values count, and the service is never asked. `overrideBehaviour` can
     * change that.
     */
    flagOverrides?: Record<string, SettingValue | undefined>;
  };
  logLevel?: number;
  overrideBehaviour?: OverrideBehaviour;
}

const SILENT = -1;

function fromMap(values: Record<string, SettingValue | undefined>): RemoteSettings {
  // An undefined value counts as not given, so a lower layer can still answer. False, 0 and empty
  // text are kept.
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
    // Simultaneous first reads share one connection. A failed one is forgotten, or else every
    // later read would get the same error.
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

/** Reads from `upper`, and from `lower` what `upper` doesn't have. */
const layered = (upper: RemoteSettings, lower: RemoteSettings): RemoteSettings => ({
  // Only a missing value falls through: false in `upper` wins over true in `lower`.
  getValue: async (setting, user) =>
    (await upper.getValue(setting, user)) ?? lower.getValue(setting, user),
  getAllValues: async (user) => ({
    ...(await lower.getAllValues(user)),
    ...(await upper.getAllValues(user)),
  }),
});

function createSettings(
  { key, flagOverrides }: Props["config"],
  logLevel: number,
  behaviour: OverrideBehaviour,
) {
  const local = fromMap(flagOverrides ?? {});
  // Without a key, the behaviour doesn't matter. With one, `LocalOnly` shuts out the service only
  // if `flagOverrides` is given, and an empty object counts as given.
  if (!key || (flagOverrides && behaviour === OverrideBehaviour.LocalOnly)) return local;
  const remote = fromService(key, logLevel);
  return behaviour === OverrideBehaviour.RemoteOverLocal
    ? layered(remote, local)
    : layered(local, remote);
}

/**
 * Outside a provider, each setting reads as null.
 */
const RemoteSettingsContext = createContext(fromMap({}));

export const useRemoteSettings = () => useContext(RemoteSettingsContext);

/** Provides the remote settings. If its props change later, that has no effect. */
export function ConfigCatProvider({
  config,
  logLevel = SILENT,
  overrideBehaviour = OverrideBehaviour.LocalOnly,
  children,
}: PropsWithChildren<Props>) {
  const [settings] = useState(() => createSettings(config, logLevel, overrideBehaviour));
  return (
    <RemoteSettingsContext.Provider value={settings}>{children}</RemoteSettingsContext.Provider>
  );
}
