import { type Browser, chromium } from "@playwright/test";

import { serveApp } from "../e2e/serveApp";
import { startSandbox } from "../sandbox/testing";

/**
 * Time from opening the address to the first text on screen, for the app and for the bare router.
 * Both folders are made with `expo export -p web`; the bare one with TARVIK_BARE_ROUTER=1.
 */
const [appFolder = "dist/web", bareFolder = "build/bare"] = process.argv.slice(2);

const LIMIT = 1.5;
const RUNS = 5;

const SLOW_CPU = 4;
const SLOW_4G = {
  offline: false,
  latency: 562.5,
  downloadThroughput: (1.6 * 0.9 * 1024 * 1024) / 8,
  uploadThroughput: (750 * 0.9 * 1024) / 8,
};

/** Runs in the page before its scripts; a text, as the compiler's helpers don't exist there. */
const noteFirstText = `requestAnimationFrame(function look() {
  const hasText = document.getElementById("root")?.innerText.trim();
  requestAnimationFrame(hasText ? () => (globalThis.firstTextAt = performance.now()) : look);
})`;

async function measure(browser: Browser, url: string) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } });
  const page = await context.newPage();
  const devtools = await context.newCDPSession(page);
  await devtools.send("Network.enable");
  await devtools.send("Network.emulateNetworkConditions", SLOW_4G);
  await devtools.send("Emulation.setCPUThrottlingRate", { rate: SLOW_CPU });
  await page.addInitScript({ content: noteFirstText });
  await page.goto(url, { waitUntil: "commit", timeout: 120_000 });
  const handle = await page.waitForFunction(
    () => (globalThis as { firstTextAt?: number }).firstTextAt,
    undefined,
    { timeout: 120_000, polling: 250 },
  );
  const time = (await handle.jsonValue()) as number;
  await context.close();
  return time;
}

const median = (times: number[]) => times.sort((a, b) => a - b)[Math.floor(times.length / 2)] ?? 0;

async function main() {
  const sandbox = await startSandbox();
  const app = await serveApp(appFolder, () => sandbox.url);
  const bare = await serveApp(bareFolder, () => sandbox.url);
  const browser = await chromium.launch({
    executablePath: process.env.CHROMIUM_PATH || "/usr/bin/chromium",
  });
  const times: { app: number[]; bare: number[] } = { app: [], bare: [] };
  // In turn, so that a busy machine slows both.
  for (let run = 0; run < RUNS; run += 1) {
    times.bare.push(await measure(browser, bare.url));
    times.app.push(await measure(browser, app.url));
  }
  await browser.close();
  app.stop();
  bare.stop();
  await sandbox.stop();

  const [ours, theirs] = [median(times.app), median(times.bare)];
  const factor = ours / theirs;
  const seconds = (time: number) => `${(time / 1000).toFixed(2)} s`;
  console.log(`Bare router: ${seconds(theirs)}`);
  console.log(`The app:     ${seconds(ours)}`);
  console.log(
    `Factor:      ${factor.toFixed(2)} of at most ${LIMIT}${factor > LIMIT ? "  TOO SLOW" : ""}`,
  );
  if (factor > LIMIT) process.exitCode = 1;
}

void main();
