// Measures how soon the app shows something, and how soon the first store, with an empty cache. The
// unit is the time that the same router needs for a page with one word (bareRouter/).
// npm run measure:start [folder of the app's build] [folder of the bare router's build]
import type { Browser } from "@playwright/test";

import { serveApp } from "../e2e/serveApp";
import { startSandbox } from "../sandbox/testing";
import { openBrowser } from "./openBrowser";

const [appFolder = "dist/web", bareFolder = "build/bare"] = process.argv.slice(2);

const RUNS = 5;
const SLOW_CPU = 4;

const throughput = (megabits: number) => (megabits * 1024 * 1024) / 8;
const networks = {
  "slow 4G": {
    limits: { paint: 0.3, store: 1.9 },
    conditions: {
      offline: false,
      latency: 562.5,
      downloadThroughput: throughput(1.6 * 0.9),
      uploadThroughput: throughput(0.75 * 0.9),
    },
  },
  "10 Mbit/s": {
    limits: { paint: 0.3, store: 2.5 },
    conditions: {
      offline: false,
      latency: 40,
      downloadThroughput: throughput(10),
      uploadThroughput: throughput(10),
    },
  },
};
type Network = keyof typeof networks;

interface Times {
  paint: number;
  text: number;
  store: number;
}

/**
 * Runs in the page before its scripts. This is a text because the compiler would add calls of
 * helpers that the page doesn't have.
 */
const noteTimes = `
  seen = {};
  requestAnimationFrame(function look() {
    const isFrame = document.getElementById("frame");
    const text = !isFrame && document.getElementById("root")?.innerText.trim();
    const store = document.querySelector("[data-testid^=store-]")?.innerText.trim();
    // What this frame draws is on the screen when the next frame begins.
    requestAnimationFrame((now) => {
      if (text) seen.text ??= now;
      if (store) seen.store ??= now;
      seen.paint ??= performance.getEntriesByName("first-contentful-paint")[0]?.startTime;
    });
    requestAnimationFrame(look);
  })`;

async function open(browser: Browser, url: string, network: Network, last: keyof Times) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } });
  const page = await context.newPage();
  const devtools = await context.newCDPSession(page);
  await devtools.send("Network.enable");
  await devtools.send("Network.emulateNetworkConditions", networks[network].conditions);
  await devtools.send("Emulation.setCPUThrottlingRate", { rate: SLOW_CPU });
  await page.addInitScript({ content: noteTimes });
  await page.goto(url, { waitUntil: "commit", timeout: 120_000 });
  await page.waitForFunction(`seen.paint && seen.${last}`, undefined, {
    timeout: 120_000,
    polling: 250,
  });
  const times = await page.evaluate<Times>("seen");
  await context.close();
  return times;
}

const median = (times: number[]) => times.sort((a, b) => a - b)[times.length >> 1] ?? 0;

async function main() {
  const sandbox = await startSandbox();
  const app = await serveApp(appFolder, () => sandbox.url);
  const bare = await serveApp(bareFolder, () => sandbox.url);
  const browser = await openBrowser();
  for (const network of Object.keys(networks) as Network[]) {
    const ours: Times[] = [];
    const theirs: Times[] = [];
    // Measure them in turn, so that a busy machine slows both.
    for (let run = 0; run < RUNS; run += 1) {
      theirs.push(await open(browser, bare.url, network, "text"));
      ours.push(await open(browser, app.url, network, "store"));
    }
    const unit = median(theirs.map(({ text }) => text));
    const { limits } = networks[network];
    for (const [name, part] of [
      ["first paint", "paint"],
      ["first store", "store"],
    ] as const) {
      const time = median(ours.map((times) => times[part]));
      const factor = time / unit;
      const isSlow = factor > limits[part];
      console.log(
        `${name}, ${network}: ${factor.toFixed(2)} of at most ${limits[part]}` +
          ` (${(time / 1000).toFixed(2)} s; bare router ${(unit / 1000).toFixed(2)} s)` +
          (isSlow ? "  TOO SLOW" : ""),
      );
      if (isSlow) process.exitCode = 1;
    }
  }
  await browser.close();
  app.stop();
  bare.stop();
  await sandbox.stop();
}

void main();
