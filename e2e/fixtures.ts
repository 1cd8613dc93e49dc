import { test as base } from "@playwright/test";

import { type Sandbox, startSandbox } from "../sandbox/testing";
import { serveApp } from "./serveApp";

/** A running development server to use in place of the web build. */
const devServer = process.env.APP_URL;
const buildFolder = process.env.APP_FOLDER || "dist/web";

interface Servers {
  appUrl: string;
  sandbox: Sandbox;
}

/** Each worker has a sandbox and a copy of the app of its own; each test starts on a clean one. */
export const test = base.extend<{ sandbox: Sandbox }, { servers: Servers }>({
  servers: [
    async ({}, use) => {
      if (devServer) {
        const sandbox = await startSandbox({ appUrl: devServer });
        await use({ appUrl: devServer, sandbox });
        await sandbox.stop();
        return;
      }
      let sandboxUrl = "";
      const app = await serveApp(buildFolder, () => sandboxUrl);
      const sandbox = await startSandbox({ appUrl: app.url });
      sandboxUrl = sandbox.url;
      await use({ appUrl: app.url, sandbox });
      await sandbox.stop();
      app.stop();
    },
    { scope: "worker" },
  ],
  baseURL: ({ servers }, use) => use(servers.appUrl),
  context: async ({ context, servers }, use) => {
    if (devServer) {
      await context.addInitScript(
        (url) => Object.assign(globalThis, { tarvikSandboxUrl: url }),
        servers.sandbox.url,
      );
      // The development server's own messages lie over the buttons.
      await context.addInitScript(() =>
        addEventListener("DOMContentLoaded", () => {
          const style = document.createElement("style");
          style.textContent = "#error-toast { display: none }";
          document.head.append(style);
        }),
      );
    }
    await use(context);
  },
  sandbox: [
    async ({ servers }, use) => {
      await servers.sandbox.control({ reset: true });
      await use(servers.sandbox);
    },
    { auto: true },
  ],
});

export { expect } from "@playwright/test";
