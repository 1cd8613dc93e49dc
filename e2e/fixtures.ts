import { type BrowserContext, test as base } from "@playwright/test";

import { type Sandbox, startSandbox } from "../sandbox/testing";
import { restartClock, shiftClock, startDay } from "./clock";
import { serveApp } from "./serveApp";

/** A running development server to use in place of the web build. */
const devServer = process.env.APP_URL;
const buildFolder = process.env.APP_FOLDER || "dist/web";

// Journeys reckon with the time as soon as they are read.
restartClock();

interface Servers {
  appUrl: string;
  sandbox: Sandbox;
}

interface JourneyClock {
  /** How far the journey's time is ahead of the machine's. */
  aheadMs: number;
}

async function prepareContext(context: BrowserContext, sandbox: Sandbox, clock: JourneyClock) {
  await context.addInitScript(shiftClock, clock.aheadMs);
  if (!devServer) return;
  await context.addInitScript(
    (url) => Object.assign(globalThis, { tarvikSandboxUrl: url }),
    sandbox.url,
  );
  // A file that somebody saves meanwhile would start the app anew.
  await context.routeWebSocket(new RegExp(new URL(devServer).host), () => {});
  // The development server's own messages lie over the buttons.
  await context.addInitScript(() =>
    addEventListener("DOMContentLoaded", () => {
      const style = document.createElement("style");
      style.textContent = "#error-toast { display: none }";
      document.head.append(style);
    }),
  );
}

/** Each worker has a sandbox and a copy of the app of its own; each test starts on a clean one. */
export const test = base.extend<
  { sandbox: Sandbox },
  { isCompressed: boolean; servers: Servers; journeyClock: JourneyClock }
>({
  /** Whether the app's files come compressed, as from a real host. That takes time: most go without. */
  isCompressed: [false, { option: true, scope: "worker" }],
  servers: [
    async ({ isCompressed }, use) => {
      if (devServer) {
        const sandbox = await startSandbox({ appUrl: devServer, today: startDay });
        await use({ appUrl: devServer, sandbox });
        await sandbox.stop();
        return;
      }
      let sandboxUrl = "";
      const app = await serveApp(buildFolder, () => sandboxUrl, isCompressed);
      const sandbox = await startSandbox({ appUrl: app.url, today: startDay });
      sandboxUrl = sandbox.url;
      await use({ appUrl: app.url, sandbox });
      await sandbox.stop();
      app.stop();
    },
    { scope: "worker" },
  ],
  journeyClock: [({}, use) => use({ aheadMs: 0 }), { scope: "worker" }],
  // Journeys open contexts by themselves, too: for other people and other devices.
  browser: [
    async ({ browser, servers, journeyClock }, use) => {
      const newContext = browser.newContext.bind(browser);
      browser.newContext = async (options) => {
        const context = await newContext(options);
        await prepareContext(context, servers.sandbox, journeyClock);
        return context;
      };
      await use(browser);
      browser.newContext = newContext;
    },
    { scope: "worker" },
  ],
  baseURL: ({ servers }, use) => use(servers.appUrl),
  sandbox: [
    async ({ servers, journeyClock }, use) => {
      journeyClock.aheadMs = restartClock();
      await servers.sandbox.control({ reset: true, clock: new Date().toISOString() });
      await use(servers.sandbox);
    },
    { auto: true },
  ],
  // After the sandbox, which sets the time.
  context: ({ context, sandbox: _ }, use) => use(context),
});

export { expect } from "@playwright/test";
