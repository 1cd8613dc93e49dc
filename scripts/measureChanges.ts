// Somebody stands before a closed door: how long after the press the reasons for cancelling and the
// list of get help stand, in the built web app (dist/web, or APP_FOLDER), on a CPU slowed four
// times and with every request held back.
// npm run measure:changes
import { chromium } from "@playwright/test";

import { serveApp } from "../e2e/serveApp";
import { startSandbox } from "../sandbox/testing";
import { openReadBooking, timePress } from "./timePress";

const LIMIT_MS = 150;
const presses = [
  ["Cancel booking", "Why are you cancelling?"],
  ["Reach out to support", "The store is closed"],
] as const;

async function measure() {
  let sandboxUrl = "";
  const app = await serveApp(process.env.APP_FOLDER || "dist/web", () => sandboxUrl);
  const sandbox = await startSandbox({ appUrl: app.url });
  sandboxUrl = sandbox.url;
  const browser = await chromium.launch({
    executablePath: process.env.CHROMIUM_PATH || "/usr/bin/chromium",
  });
  const { id, nonce } = await (await fetch(`${sandbox.url}/samples/drop-off.json`)).json();
  for (const [press, shows] of presses) {
    const address = `${app.url}/en/s/confirmation/${id}?reservationNonce=${nonce}`;
    const page = await openReadBooking(browser, address, press);
    const ms = Math.round(await timePress(page, press, shows));
    console.log(`${press}: ${ms} ms (at most ${LIMIT_MS})`);
    if (ms > LIMIT_MS) process.exitCode = 1;
    await page.context().close();
  }
  await browser.close();
  await sandbox.stop();
  app.stop();
}

void measure();
