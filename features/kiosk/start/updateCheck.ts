interface Environment {
  /** Reads the time of the last check, which is kept across restarts. */
  read: () => Promise<string | null>;
  write: (text: string) => Promise<void>;
  /** Downloads a newer version. Answers whether there was one. */
  loadUpdate: () => Promise<boolean>;
  restart: () => Promise<void>;
  now: () => number;
  log: (text: string) => void;
  report: (text: string) => void;
}

const PREFIX = "[@tarvik/kiosk]";

/** Keeps an app up to date that nobody ever closes. */
export function createUpdateCheck(environment: Environment) {
  const { read, write, loadUpdate, restart, now, log, report } = environment;
  let isLoaded = false;

  async function isDue(intervalSeconds: number) {
    const last = await read();
    log(`${PREFIX} checking if needs update... last check time: ${last}`);
    const isFirst = !last || last === "null";
    if (!isFirst && now() - Number.parseInt(last, 10) <= intervalSeconds * 1000) {
      log(`${PREFIX} no need to update yet`);
      return false;
    }
    log(
      isFirst ? `${PREFIX} checking update for the first time` : `${PREFIX} force checking updates`,
    );
    return true;
  }

  /** Downloads an update if there is one, and restarts the app once nobody uses it. */
  return async function checkAndReloadApp(intervalSeconds: number, isNobodyThere: () => boolean) {
    try {
      if (!isLoaded && (await isDue(intervalSeconds))) {
        await write(String(now()));
        isLoaded = await loadUpdate();
      }
      if (!isLoaded || !isNobodyThere()) return;
      isLoaded = false;
      await restart();
    } catch (error) {
      report(`Error checking for updates:${String(error)}`);
    }
  };
}
