import { useEffect } from "react";

import { ConfigValue } from "@tarvik/config/keys";
import { Datadog } from "@tarvik/datadog/datadog";
import { useConfigValue } from "@tarvik/flags/useConfigValue";
import { Updates } from "@tarvik/rn-app/updates";
import { Persistency, PersistencyKeys } from "@tarvik/storage/persistency";

import { TIMEOUT_MS } from "../visit/countdown";
import { useKioskTimeout } from "../visit/KioskTimeoutProvider";
import { createUpdateCheck } from "./updateCheck";

const KEY = PersistencyKeys.LAST_UPDATE_CHECK;
const LOOK_EVERY_MS = 60_000;

const checkAndReloadApp = createUpdateCheck({
  read: () => Persistency.getItem(KEY),
  write: (text) => Persistency.setItem(KEY, text),
  async loadUpdate() {
    if (!(await Updates.needOTAUpdate()).isNeeded) return false;
    await Updates.downloadOTAUpdate();
    return true;
  },
  restart: Updates.reloadApp,
  now: Date.now,
  log: (text) => void Datadog.logger.info(text),
  report: (text) => void Datadog.logger.error(text),
});

/** Updates the app while the start screen shows and nobody uses the tablet. */
export function useKioskUpdates() {
  const [intervalSeconds] = useConfigValue({
    setting: ConfigValue.KioskForceUpdateSeconds,
    defaultValue: 3600,
  });
  const { getQuietMs } = useKioskTimeout();
  useEffect(() => {
    const look = () => void checkAndReloadApp(intervalSeconds, () => getQuietMs() >= TIMEOUT_MS);
    look();
    const timer = setInterval(look, LOOK_EVERY_MS);
    return () => clearInterval(timer);
  }, [intervalSeconds, getQuietMs]);
}
