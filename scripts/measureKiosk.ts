// Measures a store's tablet, on a page that is never reloaded: how long each press takes on a CPU
// slowed four times, whether fifty guests in a row leave anything behind, and how many requests the
// tablet sends on a day without guests. Uses the built web app (dist/web, or APP_FOLDER).
// npm run measure:kiosk
import { playGuests } from "../e2e/kioskGuests";
import { bindTablet, TABLET } from "../e2e/kioskTablet";
import { openBrowser } from "./openBrowser";
import { startBuiltApp } from "./startBuiltApp";
import { timePress } from "./timePress";

const GUESTS = 50;
/** How much the memory may grow: builds that use the sandbox keep a list of recorded events. */
const GROWTH_MB = 3;
const PRESS_LIMIT_MS = 100;
const ROUNDS = 3;
const REQUEST_LIMIT = 100;
const MINUTE = 60_000;
const DAY_MINUTES = 24 * 60;

const presses: [press: string, shows: string][] = [
  ["Start booking", "Are you a guest"],
  ["I’m not a guest", "How many bags"],
  ["Continue", "How long do you need"],
  ["Continue", "Your booking"],
  ["Continue", "What's your name"],
  ["Back", "Your booking"],
  ["Back", "How long do you need"],
  ["Back", "How many bags"],
  ["Home", "This action will cancel"],
  ["Cancel booking", "Store your bags here"],
];

async function measure() {
  const app = await startBuiltApp();
  const { sandbox } = app;
  const browser = await openBrowser();
  const context = await browser.newContext({ ...TABLET, locale: "en-US" });
  await bindTablet(context);
  const openKiosk = async () => {
    const page = await context.newPage();
    await page.goto(`${app.url}/en/kiosk`);
    await page.getByText("Start booking").waitFor();
    return page;
  };
  let isFine = true;
  const tell = (isGood: boolean, text: string) => {
    isFine &&= isGood;
    console.log(`${isGood ? "ok  " : "BAD "} ${text}`);
  };

  /** Without this, the hotel would be full before the last guest comes. */
  async function handBackBags() {
    const { reservations } = await sandbox.control({});
    for (const { id, status, checkedOutAt } of reservations) {
      if (status !== "CONFIRMED" || checkedOutAt) continue;
      await sandbox.control({ checkIn: id });
      await sandbox.control({ checkOut: id });
    }
  }

  try {
    const page = await openKiosk();
    const devtools = await context.newCDPSession(page);
    await page.waitForTimeout(2000);
    await devtools.send("Emulation.setCPUThrottlingRate", { rate: 4 });
    const times = new Map<string, number[]>();
    for (let round = 0; round < ROUNDS; round++) {
      for (const [press, shows] of presses) {
        const name = `"${press}" to "${shows}"`;
        times.set(name, [...(times.get(name) ?? []), await timePress(page, press, shows)]);
        await page.waitForTimeout(1500);
      }
    }
    for (const [name, all] of times) {
      // Other programs can only make a press slower, so the fastest round is the truest.
      const ms = Math.round(Math.min(...all));
      tell(ms <= PRESS_LIMIT_MS, `${ms} ms from ${name}`);
    }
    await devtools.send("Emulation.setCPUThrottlingRate", { rate: 1 });
    await page.reload();

    const memory: number[] = [];
    let untouched = "";
    await playGuests(page, GUESTS, async (tablet, guest) => {
      untouched ||= JSON.stringify(tablet);
      await handBackBags();
      if (JSON.stringify(tablet) !== untouched) tell(false, `Guest ${guest} leaves a trace`);
      if (guest !== 10 && guest !== GUESTS) return;
      await devtools.send("HeapProfiler.collectGarbage");
      const { usedSize } = await devtools.send("Runtime.getHeapUsage");
      memory.push(usedSize / 1e6);
      console.log(`     ${(usedSize / 1e6).toFixed(1)} MB in use after guest ${guest}`);
    });
    const [early = 0, late = 0] = memory;
    tell(late < early + GROWTH_MB, `${GUESTS} guests: the memory in use stays`);
    await page.close();

    const idle = await context.newPage();
    await idle.clock.install();
    let requests = 0;
    await idle.goto(`${app.url}/en/kiosk`);
    await idle.getByText("Start booking").waitFor();
    idle.on("request", () => requests++);
    for (let minute = 0; minute < DAY_MINUTES; minute += 5) {
      // Let some real time pass after each step, so that replies can arrive.
      await idle.clock.fastForward(5 * MINUTE);
      await sandbox.control({ advanceMinutes: 5 });
      await new Promise((resolve) => setTimeout(resolve, 50));
    }
    tell(requests < REQUEST_LIMIT, `${requests} requests on an idle day`);
  } finally {
    await browser.close();
    await app.stop();
  }
  process.exitCode = isFine ? 0 : 1;
}

void measure();
