import { type BrowserContext, test as base } from "@playwright/test";

import { type Sandbox, startSandbox } from "../sandbox/testing";
import { restartClock, shiftClock, startDay } from "./clock";
import { serveApp } from "./serveApp";

/** The address of a running development server, to use that instead of the web build. */
const devServer = process.env.APP_URL;
const buildFolder = process.env.APP_FOLDER || "dist/web";

// Set the clock now, because some journeys compute times as soon as they are imported.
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
  // Without this, the app would start anew whenever somebody saves a file.
  await context.routeWebSocket(new RegExp(new URL(devServer).host), () => {});
  // The development server's own messages would cover the buttons.
  await context.addInitScript(() =>
    addEventListener("DOMContentLoaded", () => {
      const style = document.createElement("style");
      style.textContent = "#error-toast { display: none }";
      document.head.append(style);
    }),
  );
}

/** Each worker has its own sandbox and its own copy of the app. Each test resets the sandbox. */
export const test = base.extend<
  { sandbox: Sandbox },
  { isCompressed: boolean; servers: Servers; journeyClock: JourneyClock }
>({
  /** Compresses the app's files, as real hosts do. That takes time, so few journeys need it. */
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
  // Some journeys open further contexts, for other people and devices. Prepare those, too.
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
  // This needs the time that `sandbox` sets.
  context: ({ context, sandbox: _ }, use) => use(context),
});

export { expect } from "@playwright/test";
