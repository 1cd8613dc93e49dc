// Opens each overlay of the component gallery on a CPU slowed four times and prints
// the time from the press to the first frame that shows it, right after the page has loaded
// and then again:
// npx tsx scripts/measureOverlays.ts [address of the gallery]
import { chromium, type Page } from "@playwright/test";

const LIMIT_MS = 100;
const SLOWDOWN = 4;
const LOADS = 3;
/** A traveller reads a page before pressing anything on it. */
const READING_MS = 1500;
const gallery = process.argv[2] ?? "http://localhost:8082";

interface Overlay {
  page: string;
  /** What is pressed: a test id, or a text on the page. */
  opener: string;
}

const overlays: Overlay[] = [
  ...[
    "Modal",
    "Popup",
    "SlideIn",
    "SlideIn from the right",
    "ResponsiveSlideIn",
    "Form in a slide-in",
    "Panel",
  ].map((name) => ({ page: "overlays", opener: `open-${name}` })),
  { page: "inputs", opener: "select-Language" },
  { page: "inputs", opener: "select-In a box under the field" },
  { page: "inputs", opener: "country-dropdown-button" },
  { page: "dates", opener: "select-Drop-off time" },
];

/** Milliseconds from the press to the end of the first frame with a dialog on the page. */
function timeToFirstFrame(page: Page, opener: string) {
  return page.evaluate(async (id) => {
    const button =
      document.querySelector<HTMLElement>(`[data-testid="${id}"]`) ??
      document.querySelector<HTMLElement>(`[aria-label^="${id.replace("select-", "")} "]`);
    if (!button) throw new Error(`Nothing to press: ${id}`);
    const pressed = performance.now();
    button.click();
    for (;;) {
      await new Promise(requestAnimationFrame);
      if (document.querySelector("[role=dialog]")) break;
      if (performance.now() - pressed > 5000) throw new Error(`${id} opened nothing`);
    }
    // A message sent from a frame's callback arrives when that frame has been laid out and painted.
    await new Promise((painted) => {
      const { port1, port2 } = new MessageChannel();
      port1.onmessage = painted;
      port2.postMessage(undefined);
    });
    return performance.now() - pressed;
  }, opener);
}

async function closeOverlay(page: Page) {
  await page.keyboard.press("Escape");
  await page.waitForFunction(() => !document.querySelector("[role=dialog]"));
}

const median = (times: number[]) => times.sort((a, b) => a - b)[times.length >> 1] ?? 0;

async function main() {
  const browser = await chromium.launch({
    executablePath: process.env.CHROMIUM ?? "/usr/bin/chromium",
  });
  const page = await browser.newPage({ viewport: { width: 390, height: 844 }, hasTouch: true });
  // A development server also serves the code as a release runs it: React's checks cost most of the time.
  await page.route(/\.bundle\?.*dev=true/, (route) =>
    route.continue({ url: route.request().url().replace("dev=true", "dev=false&minify=true") }),
  );
  const devTools = await page.context().newCDPSession(page);
  const slowDown = (rate: number) => devTools.send("Emulation.setCPUThrottlingRate", { rate });
  let slow = 0;

  for (const { page: path, opener } of overlays) {
    const first: number[] = [];
    const next: number[] = [];
    for (let load = 0; load < LOADS; load++) {
      await slowDown(1);
      await page.goto(`${gallery}/${path}`, { timeout: 300_000 });
      await page.getByRole("heading").first().waitFor({ timeout: 180_000 });
      await slowDown(SLOWDOWN);
      await page.waitForTimeout(READING_MS);
      for (const times of [first, next]) {
        times.push(await timeToFirstFrame(page, opener));
        await closeOverlay(page);
      }
    }
    const isSlow = Math.max(median(first), median(next)) > LIMIT_MS;
    if (isSlow) slow++;
    const figures = [first, next].map((times) => `${median(times).toFixed(0).padStart(4)} ms`);
    const name = `${path}: ${opener.replace(/^\w+-/, "")}`.padEnd(42);
    console.log(
      `${name}first ${figures[0]}, then ${figures[1]}${isSlow ? "  over the limit" : ""}`,
    );
  }
  await browser.close();
  console.log(slow ? `${slow} overlays took over ${LIMIT_MS} ms` : `All within ${LIMIT_MS} ms`);
  process.exitCode = slow ? 1 : 0;
}

main();
