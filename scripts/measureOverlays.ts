// Opens each overlay of the component gallery on a CPU slowed four times and prints
// the time from the press to the first frame that shows it:
// npx tsx scripts/measureOverlays.ts [address of the gallery]
import { chromium, type Page } from "playwright-core";

const LIMIT_MS = 100;
const SLOWDOWN = 4;
const RUNS = 5;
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
  let opened = "";
  let slow = 0;

  for (const { page: path, opener } of overlays) {
    if (opened !== path) {
      await devTools.send("Emulation.setCPUThrottlingRate", { rate: 1 });
      await page.goto(`${gallery}/${path}`, { timeout: 300_000 });
      await page.getByRole("heading").first().waitFor({ timeout: 180_000 });
      await page.waitForLoadState("networkidle");
      await devTools.send("Emulation.setCPUThrottlingRate", { rate: SLOWDOWN });
      opened = path;
    }
    const times: number[] = [];
    for (let run = 0; run < RUNS; run++) {
      times.push(await timeToFirstFrame(page, opener));
      await closeOverlay(page);
    }
    const first = times[0] ?? 0;
    const median = times.sort((a, b) => a - b)[Math.floor(RUNS / 2)] ?? 0;
    if (median > LIMIT_MS) slow++;
    const mark = median > LIMIT_MS ? "  over the limit" : "";
    const figures = `${median.toFixed(0).padStart(4)} ms  (first ${first.toFixed(0)} ms)`;
    console.log(`${`${path}: ${opener.replace(/^\w+-/, "")}`.padEnd(42)}${figures}${mark}`);
  }
  await browser.close();
  console.log(slow ? `${slow} overlays took over ${LIMIT_MS} ms` : `All within ${LIMIT_MS} ms`);
  process.exitCode = slow ? 1 : 0;
}

main();
