// Somebody stands before the lockers, or asks the store something: how long after the press each
// step of the panel stands, and how long until the conversation can be read, in the built web app
// (dist/web, or APP_FOLDER), on a CPU slowed four times and a line of 10 Mbit/s.
// npm run measure:stay
import { type Browser, type BrowserContext, chromium, type Page } from "@playwright/test";

import { serveApp } from "../e2e/serveApp";
import { type Sandbox, startSandbox } from "../sandbox/testing";
import { PHONE, timePress } from "./timePress";

const STEP_LIMIT_MS = 100;
const CHAT_LIMIT_MS = 1500;
const EMAIL = "demo@tarvik.example";
const BYTES_PER_SECOND = 10_000_000 / 8;

/** The way to the code; each question is answered before the next press. */
const steps = [
  ["Store my stuff", "Your Lockers"],
  ["Get drop off code", "Don't overload the locker"],
  ["Continue", "Close the locker within"],
  ["Continue", "Click confirm on the locker"],
  ["Continue", "Get ready to store your bags"],
  ["Start timer", "Scan this code to start"],
] as const;

function report(what: string, ms: number, limit: number) {
  console.log(`${what}: ${Math.round(ms)} ms (at most ${limit})`);
  if (ms > limit) process.exitCode = 1;
}

async function slowDown(context: BrowserContext, page: Page) {
  const devTools = await context.newCDPSession(page);
  await devTools.send("Emulation.setCPUThrottlingRate", { rate: 4 });
  await devTools.send("Network.emulateNetworkConditions", {
    offline: false,
    latency: 40,
    downloadThroughput: BYTES_PER_SECOND,
    uploadThroughput: BYTES_PER_SECOND,
  });
}

const openContext = (browser: Browser, baseURL: string) =>
  browser.newContext({ ...PHONE, baseURL });

async function openSample(page: Page, sandbox: Sandbox, name: string) {
  const { id, nonce } = await (await fetch(`${sandbox.url}/samples/${name}`)).json();
  await page.goto(`/en/s/confirmation/${id}?reservationNonce=${nonce}`);
}

async function measureLockers(browser: Browser, appUrl: string, sandbox: Sandbox) {
  const context = await openContext(browser, appUrl);
  const page = await context.newPage();
  await openSample(page, sandbox, "lockers.json");
  await page.getByText("Store my stuff").waitFor();
  // The page is being read.
  await page.waitForTimeout(5000);
  await slowDown(context, page);
  for (const [press, shows] of steps) {
    if (press === "Continue") await page.getByRole("checkbox").last().click();
    report(`${press}, "${shows}"`, await timePress(page, press, shows), STEP_LIMIT_MS);
    await page.waitForTimeout(700);
  }
  await context.close();
}

async function measureChat(browser: Browser, appUrl: string, sandbox: Sandbox) {
  const context = await openContext(browser, appUrl);
  const page = await context.newPage();
  await page.goto("/en/s/login");
  await page.getByLabel("E-mail").fill(EMAIL);
  await page.keyboard.press("Enter");
  const field = page.getByLabel("Enter the confirmation code");
  await field.waitFor();
  await field.fill((await sandbox.outbox()).find(({ code }) => code)?.code ?? "");
  await page.getByText("Sign out").waitFor();
  await openSample(page, sandbox, `to-write-to.json?email=${EMAIL}`);
  await page.getByText("Message store").waitFor();
  await page.waitForTimeout(5000);
  await slowDown(context, page);
  const ms = await timePress(page, "Message store", "Its answer comes here");
  report("Message store, the conversation", ms, CHAT_LIMIT_MS);
  await context.close();
}

async function measure() {
  let sandboxUrl = "";
  const app = await serveApp(process.env.APP_FOLDER || "dist/web", () => sandboxUrl);
  const sandbox = await startSandbox({ appUrl: app.url });
  sandboxUrl = sandbox.url;
  const browser = await chromium.launch({
    executablePath: process.env.CHROMIUM_PATH || "/usr/bin/chromium",
  });
  await measureLockers(browser, app.url, sandbox);
  await measureChat(browser, app.url, sandbox);
  await browser.close();
  await sandbox.stop();
  app.stop();
}

void measure();
