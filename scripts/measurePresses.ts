// Measures how long it takes from a press until the next thing shows, on a CPU slowed four times.
// Uses the built web app (dist/web, or APP_FOLDER).
// npm run measure:presses, or only some scenes: npm run measure:presses -- "The review"
import type { Page } from "@playwright/test";

import { findOpenStores } from "../e2e/checkoutPage";
import type { Sandbox } from "../sandbox/testing";
import { openBrowser } from "./openBrowser";
import { startBuiltApp } from "./startBuiltApp";
import { PHONE, timePress } from "./timePress";

const EMAIL = "demo@tarvik.example";
const ROUNDS = 3;
/**
 * Latency is in milliseconds and throughput in bytes a second, so 2e5 down is 1.6 Mbit/s.
 */
const SLOW_4G = { offline: false, latency: 150, downloadThroughput: 2e5, uploadThroughput: 9e4 };
const MBIT_10 = {
  offline: false,
  latency: 40,
  downloadThroughput: 1.25e6,
  uploadThroughput: 1.25e6,
};

/**
 * The presses of a scene run in order on one page, so each starts from what the one before left
 * there. Moving one can break those after it.
 */
type Press = [
  press: string,
  shows: string | { selector: string },
  limitMs: number,
  /** What must be done before the press, such as ticking a box. */
  prepare?: (page: Page) => Promise<unknown>,
];

interface Scene {
  /** If absent, all requests hang once the page has loaded: the presses must not need any. */
  network?: typeof SLOW_4G;
  /**
   * Runs before the CPU is slowed and before requests hang. It has to leave the page where the
   * first press, or its preparation, can begin.
   */
  open: (page: Page, sandbox: Sandbox) => Promise<unknown>;
  presses: Press[];
}

/**
 * Returns an opener for a sample booking. The fetch runs in this script, outside the browser, so
 * the page's network limits don't slow it. The relative address needs the baseURL set in
 * playScene, and `sample` may carry a query, as in "Writing to the store".
 */
const openBooking = (sample: string, text: string) => async (page: Page, sandbox: Sandbox) => {
  const { id, nonce } = await (await fetch(`${sandbox.url}/samples/${sample}`)).json();
  await page.goto(`/en/s/confirmation/${id}?reservationNonce=${nonce}`);
  await page.getByText(text).first().waitFor();
};

/**
 * Serves as a `prepare` step: it closes what the previous press opened, outside the timed part.
 */
const closeWindow = (page: Page) => page.keyboard.press("Escape");
const tickBox = (page: Page) => page.getByRole("checkbox").last().click();

/**
 * Serves both presses of the review: the first waits for the star itself, the second for the same
 * star with aria-checked=true appended.
 */
const STAR = '[role=dialog] [role=radio][aria-label="4 / 5"]';

/**
 * The keys are also the names accepted on the command line, where they must match exactly.
 */
const scenes: Record<string, Scene> = {
  "From the store to the checkout": {
    network: SLOW_4G,
    open: async (page, sandbox) => {
      const [store] = await findOpenStores(sandbox);
      await page.goto(`/en/s/location/${store}`);
      await page.getByRole("button", { name: "Book this store", exact: true }).waitFor();
    },
    presses: [
      ["Book this store", "Price details", 300],
      // The app fetches these windows after the checkout has opened. Give it time.
      ["Fees", "This helps us", 100, (page) => page.waitForTimeout(2500)],
      ["Add promo code", "Promo code", 100, closeWindow],
      ["edit-bags", "Save", 100, closeWindow],
      ["edit-dates", "Change dates", 100, closeWindow],
    ],
  },
  "From the list to the code": {
    network: MBIT_10,
    open: openBooking("drop-off.json", "Cancel booking"),
    presses: [
      [
        "booking-in-list",
        { selector: "[data-testid=qr-code-container]" },
        300,
        async (page) => {
          // The scene opens on the booking itself, so this goes back to the list and then gives
          // the row around the status text the test id that the press names.
          await page.getByRole("button", { name: "Back" }).first().click();
          const status = page.getByText("Confirmed", { exact: true });
          await status.evaluate((text) =>
            text.closest("[role=button]")?.setAttribute("data-testid", "booking-in-list"),
          );
        },
      ],
      ["qr-code-container", { selector: "[role=dialog] [data-testid=booking-pin]" }, 100],
    ],
  },
  Cancelling: {
    open: openBooking("drop-off.json", "Cancel booking"),
    presses: [["Cancel booking", "Why are you cancelling?", 150]],
  },
  "Asking for help": {
    open: openBooking("drop-off.json", "Reach out to support"),
    presses: [["Reach out to support", "The store is closed", 150]],
  },
  "A locker's code": {
    network: MBIT_10,
    open: openBooking("lockers.json", "Store my stuff"),
    presses: [
      ["Store my stuff", "Your Lockers", 100],
      ["Get drop off code", "Don't overload the locker", 100],
      ["Continue", "Close the locker within", 100, tickBox],
      ["Continue", "Click confirm on the locker", 100, tickBox],
      ["Continue", "Get ready to store your bags", 100, tickBox],
      ["Start timer", "Scan this code to start", 100],
    ],
  },
  "Writing to the store": {
    network: MBIT_10,
    // Signs in with the same address that the sample request carries, using the code found in the
    // sandbox's outbox.
    open: async (page, sandbox) => {
      await page.goto("/en/s/login");
      await page.getByLabel("E-mail").fill(EMAIL);
      await page.keyboard.press("Enter");
      const field = page.getByLabel("Enter the confirmation code");
      await field.waitFor();
      await field.fill((await sandbox.outbox()).find(({ code }) => code)?.code ?? "");
      await page.getByText("Sign out").waitFor();
      await openBooking(`to-write-to.json?email=${EMAIL}`, "Message store")(page, sandbox);
    },
    presses: [["Message store", "Its answer comes here", 1500]],
  },
  "The review": {
    open: openBooking("to-review.json", "How was your experience"),
    presses: [
      ["How was your experience", { selector: STAR }, 100],
      ["4 / 5", { selector: `${STAR}[aria-checked=true]` }, 100],
    ],
  },
};

/**
 * One app, sandbox and browser serve all scenes and rounds; only the browser context is new each
 * time.
 */
async function measure() {
  const wanted = process.argv.slice(2);
  const app = await startBuiltApp();
  const browser = await openBrowser();

  // A fresh context keeps the cookies and cache of one round out of the next. The times come back
  // in the order of `presses`, and the report matches them by index.
  async function playScene({ network, open, presses }: Scene) {
    const context = await browser.newContext({ ...PHONE, baseURL: app.url });
    const page = await context.newPage();
    const devTools = await context.newCDPSession(page);
    // Set before the page opens, so that its loading is limited too.
    if (network) await devTools.send("Network.emulateNetworkConditions", network);
    await open(page, app.sandbox);
    // People read the page before they press. Meanwhile, the app loads what they may need next.
    await page.waitForTimeout(5000);
    await devTools.send("Emulation.setCPUThrottlingRate", { rate: 4 });
    // The handler neither continues, answers nor aborts a request, so it stays pending. Set before
    // `open`, it would keep the page itself from loading.
    if (!network) await page.route("**", () => {});
    const times: number[] = [];
    for (const [press, shows, , prepare] of presses) {
      // Comes before the pause, so that neither this step nor what it sets off in the next 1.5
      // seconds is timed.
      await prepare?.(page);
      await page.waitForTimeout(1500);
      times.push(await timePress(page, press, shows));
      await page.waitForTimeout(1500);
    }
    await context.close();
    return times;
  }

  try {
    for (const [name, scene] of Object.entries(scenes)) {
      if (wanted.length && !wanted.includes(name)) continue;
      const rounds: number[][] = [];
      for (let round = 0; round < ROUNDS; round++) rounds.push(await playScene(scene));
      // Compares one press across the rounds. With 130, 95.4 and 110 ms and a limit of 100, the
      // least is 95.4, which rounds to 95 and passes. A missing time counts as Infinity, so it
      // can't pass for a fast one.
      for (const [index, [press, , limit]] of scene.presses.entries()) {
        // Other programs can only make a press slower, so the fastest round is the truest.
        const ms = Math.round(Math.min(...rounds.map((times) => times[index] ?? Infinity)));
        // The time is already rounded here: 100.4 ms meets a limit of 100, while 100.5 becomes 101
        // and fails.
        const isFine = ms <= limit;
        console.log(
          `${isFine ? "ok  " : "BAD "} ${name}, "${press}": ${ms} ms of at most ${limit}`,
        );
        // One slow press fails the whole run, yet the remaining scenes are still measured and
        // printed.
        if (!isFine) process.exitCode = 1;
      }
    }
  } finally {
    // Also reached when a scene throws, so that a failed wait doesn't leave the browser and the
    // app running.
    await browser.close();
    await app.stop();
  }
}

void measure();
