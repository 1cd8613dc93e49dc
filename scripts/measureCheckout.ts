// From a store's page to the price lines of its checkout, and to all that opens there, in the built
// web app (dist/web, or APP_FOLDER) on a CPU slowed four times and a slow 4G network.
// npm run measure:checkout
import { chromium } from "@playwright/test";

import { findOpenStores } from "../e2e/checkoutPage";
import { serveApp } from "../e2e/serveApp";
import { startSandbox } from "../sandbox/testing";
import { PHONE, timePress } from "./timePress";

const OPEN_LIMIT_MS = 300;
const PRESS_LIMIT_MS = 100;
const ROUNDS = 3;
const SLOW_4G = { offline: false, latency: 150, downloadThroughput: 2e5, uploadThroughput: 9e4 };

const presses: [press: string, shows: string][] = [
  ["Fees", "This helps us"],
  ["Add promo code", "Promo code"],
  ["edit-bags", "Save"],
  ["edit-dates", "Change dates"],
];

async function measure() {
  let sandboxUrl = "";
  const app = await serveApp(process.env.APP_FOLDER || "dist/web", () => sandboxUrl);
  const sandbox = await startSandbox({ appUrl: app.url });
  sandboxUrl = sandbox.url;
  const browser = await chromium.launch({
    executablePath: process.env.CHROMIUM_PATH || "/usr/bin/chromium",
  });
  const times = new Map<string, number[]>();
  async function time(page: Parameters<typeof timePress>[0], press: string, shows: string) {
    const name = `"${press}" to "${shows}"`;
    times.set(name, [...(times.get(name) ?? []), await timePress(page, press, shows)]);
  }

  try {
    const [store] = await findOpenStores(sandbox);
    for (let round = 0; round < ROUNDS; round++) {
      const context = await browser.newContext(PHONE);
      const page = await context.newPage();
      const devtools = await context.newCDPSession(page);
      await devtools.send("Network.enable");
      await devtools.send("Network.emulateNetworkConditions", SLOW_4G);
      await page.goto(`${app.url}/en/s/location/${store}`);
      await page.getByRole("button", { name: "Book this store", exact: true }).waitFor();
      // Somebody reads about the store.
      await page.waitForTimeout(5000);
      await devtools.send("Emulation.setCPUThrottlingRate", { rate: 4 });
      await time(page, "Book this store", "Price details");
      await page.waitForTimeout(4000);
      for (const [press, shows] of presses) {
        await time(page, press, shows);
        await page.waitForTimeout(1500);
        await page.keyboard.press("Escape");
        await page.waitForTimeout(1500);
      }
      await context.close();
    }
  } finally {
    await browser.close();
    await sandbox.stop();
    app.stop();
  }

  for (const [name, all] of times) {
    // Whatever else the machine does only adds to it.
    const ms = Math.round(Math.min(...all));
    const isFine = ms <= (name.includes("Price details") ? OPEN_LIMIT_MS : PRESS_LIMIT_MS);
    console.log(`${isFine ? "ok  " : "BAD "} ${ms} ms from ${name}`);
    if (!isFine) process.exitCode = 1;
  }
}

void measure();
