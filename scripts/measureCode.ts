// From the list of bookings to the code at the counter, in the built web app (dist/web, or
// APP_FOLDER) on a CPU slowed four times.
// npm run measure:code
import { chromium, type Page } from "@playwright/test";

import { serveApp } from "../e2e/serveApp";
import { startSandbox } from "../sandbox/testing";
import { PHONE } from "./timePress";

const SLOWDOWN = 4;
const RUNS = 7;
const LIMITS_MS = { "First frame of the code": 100, "From the list to the code": 400 };

/** Milliseconds from the press to the end of the first frame with what it leads to. */
const press = (page: Page, button: string, result: string) =>
  page.evaluate(
    async ([button = "", result = ""]) => {
      const find = (selector: string) =>
        [...document.querySelectorAll<HTMLElement>(selector)].findLast((each) => each.offsetHeight);
      const pressed = performance.now();
      find(button)!.click();
      while (!find(result)) await new Promise(requestAnimationFrame);
      // A message sent from a frame's callback arrives when that frame has been painted.
      await new Promise((painted) => {
        const { port1, port2 } = new MessageChannel();
        port1.onmessage = painted;
        requestAnimationFrame(() => port2.postMessage(undefined));
      });
      return performance.now() - pressed;
    },
    [button, result],
  );

const median = (times: number[]) => times.sort((a, b) => a - b)[times.length >> 1] ?? 0;

async function main() {
  let sandboxUrl = "";
  const app = await serveApp(process.env.APP_FOLDER || "dist/web", () => sandboxUrl);
  const sandbox = await startSandbox({ appUrl: app.url });
  sandboxUrl = sandbox.url;
  const browser = await chromium.launch({
    executablePath: process.env.CHROMIUM_PATH || "/usr/bin/chromium",
  });
  const context = await browser.newContext(PHONE);
  // The compiler puts its helper into functions that run in the page, where it doesn't exist.
  await context.addInitScript("__name = (value) => value");
  const page = await context.newPage();
  const sample = await fetch(`${sandbox.url}/samples/drop-off.json`);
  await page.goto(((await sample.json()) as { link: string }).link);
  await page.getByTestId("qr-code-container").waitFor();
  const devTools = await context.newCDPSession(page);
  await devTools.send("Emulation.setCPUThrottlingRate", { rate: SLOWDOWN });

  const back = page.getByRole("button", { name: "Back" });
  const times = { page: [] as number[], code: [] as number[] };
  for (let run = 0; run < RUNS; run += 1) {
    await back.first().click();
    const row = page.getByText("Confirmed", { exact: true });
    await row.waitFor();
    await row.evaluate((text) => text.closest("[role=button]")!.setAttribute("data-row", ""));
    await page.waitForTimeout(1000);
    times.page.push(await press(page, "[data-row]", "[data-testid=qr-code-container]"));
    await page.waitForTimeout(1000);
    const container = "[data-testid=qr-code-container]";
    times.code.push(await press(page, container, "[role=dialog] [data-testid=booking-pin]"));
    await page.keyboard.press("Escape");
    await page.getByRole("dialog").waitFor({ state: "detached" });
  }
  await browser.close();
  await sandbox.stop();
  app.stop();

  const code = median(times.code);
  const figures = [code, median(times.page) + code];
  for (const [index, [name, limit]] of Object.entries(LIMITS_MS).entries()) {
    const time = figures[index]!;
    const verdict = time > limit ? "  TOO SLOW" : "";
    console.log(`${name}: ${time.toFixed(0)} ms of at most ${limit}${verdict}`);
    if (verdict) process.exitCode = 1;
  }
}

void main();
