// Somebody has their bags back and is asked how it was: how long after the press the sheet stands,
// and how long after the tap a star has its colour, in the built web app (dist/web, or APP_FOLDER),
// on a CPU slowed four times and with every request held back.
// npm run measure:review
import { chromium } from "@playwright/test";

import { serveApp } from "../e2e/serveApp";
import { startSandbox } from "../sandbox/testing";
import { openReadBooking, timePress } from "./timePress";

const LIMIT_MS = 100;
const ROUNDS = 3;
const CARD = "How was your experience";
const STAR = "4 / 5";

async function measure() {
  let sandboxUrl = "";
  const app = await serveApp(process.env.APP_FOLDER || "dist/web", () => sandboxUrl);
  const sandbox = await startSandbox({ appUrl: app.url });
  sandboxUrl = sandbox.url;
  const browser = await chromium.launch({
    executablePath: process.env.CHROMIUM_PATH || "/usr/bin/chromium",
  });
  const times = { "The sheet": [] as number[], "A star's colour": [] as number[] };
  for (let round = 0; round < ROUNDS; round++) {
    const { id, nonce } = await (await fetch(`${sandbox.url}/samples/to-review.json`)).json();
    const address = `${app.url}/en/s/confirmation/${id}?reservationNonce=${nonce}`;
    const page = await openReadBooking(browser, address, CARD);
    const star = `[role=dialog] [role=radio][aria-label="${STAR}"]`;
    times["The sheet"].push(await timePress(page, CARD, { selector: star }));
    await page.waitForTimeout(1500);
    const grey = await page.locator(`${star} path`).getAttribute("fill");
    const lit = { selector: `${star} path:not([fill="${grey}"])` };
    times["A star's colour"].push(await timePress(page, STAR, lit));
    await page.context().close();
  }
  await browser.close();
  await sandbox.stop();
  app.stop();

  for (const [name, all] of Object.entries(times)) {
    // Whatever else the machine does only adds to it.
    const ms = Math.round(Math.min(...all));
    console.log(`${name}: ${ms} ms (at most ${LIMIT_MS})`);
    if (ms > LIMIT_MS) process.exitCode = 1;
  }
}

void measure();
