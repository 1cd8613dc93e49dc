interface Environment {
  /** The entry that outlives restarts. */
  read: () => Promise<string | null>;
  write: (text: string) => Promise<void>;
  /** Whether a newer version was found and loaded. */
  loadUpdate: () => Promise<boolean>;
  restart: () => Promise<void>;
  now: () => number;
  log: (text: string) => void;
  report: (text: string) => void;
}

const PREFIX = "[@tarvik/kiosk]";

/** Keeps an app current that nobody ever closes. */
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

  /** Loads what is new, and restarts with it only while nobody is there. */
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
