import { serveApp } from "../e2e/serveApp";
import { startSandbox } from "../sandbox/testing";

/** Serves the built web app (dist/web, or `APP_FOLDER`) with a sandbox of its own. */
export async function startBuiltApp(options?: Parameters<typeof startSandbox>[0]) {
  // Each of the two needs the other's address. The app's pages ask for it only when they are
  // opened.
  let sandboxUrl = "";
  const app = await serveApp(process.env.APP_FOLDER || "dist/web", () => sandboxUrl);
  const sandbox = await startSandbox({ ...options, appUrl: app.url });
  sandboxUrl = sandbox.url;
  return {
    url: app.url,
    sandbox,
    async stop() {
      await sandbox.stop();
      app.stop();
    },
  };
}
