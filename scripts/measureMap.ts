// Pans and zooms a map with 500 stores, presses one of them, and prints how long a CPU that is four
// times slower would compute for it. Other programs don't matter, as only the page's own time
// counts.
// npm run measure:map
import { createServer } from "node:http";
import type { AddressInfo } from "node:net";

import type { Browser, CDPSession, Page } from "@playwright/test";

import { serveApp } from "../e2e/serveApp";
import { startSandbox } from "../sandbox/testing";
import { openBrowser } from "./openBrowser";

const SLOWDOWN = 4;
const LEAST_FRAMES = 50;
const LONGEST_PRESS_MS = 100;

/**
 * Serves tiles as pictures, as map services do. The sandbox's own are drawings, which a browser
 * takes longer to show.
 */
async function serveTiles(browser: Browser) {
  const sandbox = await startSandbox();
  const page = await browser.newPage({ viewport: { width: 256, height: 256 } });
  await page.goto(`${sandbox.url}/tiles/14/8186/5448.png`);
  const tile = await page.screenshot();
  await page.close();
  await sandbox.stop();
  const server = createServer((_, response) => {
    response.writeHead(200, { "content-type": "image/png", "cache-control": "max-age=3600" });
    response.end(tile);
  });
  await new Promise<void>((resolve) => server.listen(0, resolve));
  const { port } = server.address() as AddressInfo;
  return { url: `http://localhost:${port}`, stop: () => server.close() };
}

/** How many milliseconds a slow CPU would compute for `act`, and how many frames were drawn. */
async function measure(page: Page, devtools: CDPSession, act: () => Promise<unknown>) {
  const readCpu = async () => {
    const { metrics } = await devtools.send("Performance.getMetrics");
    return (metrics.find(({ name }) => name === "TaskDuration")?.value ?? 0) * 1000;
  };
  await page.evaluate(`globalThis.frames = 0;
    globalThis.counts = true;
    requestAnimationFrame(function next() {
      frames += 1;
      if (counts) requestAnimationFrame(next);
    });`);
  const before = await readCpu();
  await act();
  const cost = ((await readCpu()) - before) * SLOWDOWN;
  return { cost, frames: await page.evaluate<number>("counts = false; frames") };
}

/** Resolves when the next frame has been painted. */
const nextFrame = `new Promise((resolve) => requestAnimationFrame(() => {
  const { port1, port2 } = new MessageChannel();
  port1.onmessage = () => resolve();
  port2.postMessage(0);
}))`;

/** The pixels of the marker in the middle of the map. */
const middleOfMarkers = `(() => {
  const canvas = document.querySelector(".leaflet-marker-pane canvas");
  const { data } = canvas.getContext("2d")
    .getImageData(canvas.width / 2 - 20, canvas.height / 2 - 20, 40, 40);
  return data.join();
})()`;

async function pan(page: Page, x: number, y: number) {
  for (const way of [1, -1, 1, -1]) {
    await page.mouse.move(x, y);
    await page.mouse.down();
    await page.mouse.move(x + way * 150, y + way * 200, { steps: 50 });
    await page.mouse.up();
  }
}

async function zoom(page: Page, x: number, y: number) {
  await page.mouse.move(x, y);
  for (const way of [-1, -1, 1, 1]) {
    await page.mouse.wheel(0, way * 200);
    await page.waitForTimeout(500);
  }
}

function report(name: string, isFine: boolean) {
  console.log(`${name}${isFine ? "" : "  TOO SLOW"}`);
  if (!isFine) process.exitCode = 1;
}

async function main() {
  const browser = await openBrowser();
  const tiles = await serveTiles(browser);
  const gallery = await serveApp("build/gallery", () => tiles.url);
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
  await page.goto(`${gallery.url}/map`);
  const area = await page.locator(".leaflet-container").boundingBox();
  if (!area) throw new Error("There is no map");
  await page.waitForTimeout(3000);
  const devtools = await page.context().newCDPSession(page);
  await devtools.send("Performance.enable", { timeDomain: "threadTicks" });

  const [x, y] = [area.x + area.width / 2, area.y + area.height / 2];
  for (const [name, move] of Object.entries({ Panned: pan, Zoomed: zoom })) {
    const { cost, frames } = await measure(page, devtools, () => move(page, x, y));
    const possible = 1000 / (cost / frames);
    const figure = `${Math.min(60, possible).toFixed(0)} frames a second`;
    report(`${name}: ${figure} (${(cost / frames).toFixed(1)} ms each)`, possible >= LEAST_FRAMES);
  }

  const before = await page.evaluate(middleOfMarkers);
  const { cost } = await measure(page, devtools, async () => {
    await page.mouse.click(x, y);
    await page.evaluate(nextFrame);
  });
  const hasChanged = (await page.evaluate(middleOfMarkers)) !== before;
  report(
    `A pressed marker ${hasChanged ? `changes after ${cost.toFixed(0)} ms` : "stays as it was"}`,
    hasChanged && cost <= LONGEST_PRESS_MS,
  );

  await browser.close();
  gallery.stop();
  tiles.stop();
}

void main();
