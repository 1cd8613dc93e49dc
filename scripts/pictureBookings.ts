// Pictures of a booking's pages in every state, on a phone and in a wide window, to be looked at:
// npx tsx scripts/pictureBookings.ts [folder] [only names with this] [address of the running app]
import { mkdirSync } from "node:fs";
import { join } from "node:path";

import { chromium } from "@playwright/test";

import { SAMPLES, type SampleName } from "../sandbox/server/sampleBookings";
import { startSandbox } from "../sandbox/testing";

const [folder = "build/bookings", only = "", appUrl = "http://localhost:8081"] =
  process.argv.slice(2);

interface Shot {
  name: string;
  sample: SampleName;
  /** Set after the booking was made: states that no customer's way leads to. */
  fields?: object;
  path?: string;
  query?: Record<string, string>;
  isStranger?: boolean;
}

const shared = { utm_source: "share_reservation_link", friend: "Ada" };

const shots: Shot[] = [
  ...(Object.keys(SAMPLES) as SampleName[]).map((sample) => ({ name: sample, sample })),
  { name: "timed-out", sample: "failed", fields: { status: "TIMED_OUT" } },
  { name: "no-status", sample: "drop-off", fields: { status: null } },
  {
    name: "completed-cancellation-requested",
    sample: "completed",
    fields: { status: "CANCELLATION_REQUESTED" },
  },
  { name: "completed-no-show", sample: "completed", fields: { status: "NO_SHOW" } },
  { name: "completed-failed", sample: "completed", fields: { status: "FAILED" } },
  { name: "owner-shared", sample: "drop-off", query: shared },
  { name: "friend", sample: "drop-off", query: shared, isStranger: true },
  { name: "friend-completed", sample: "completed", query: shared, isStranger: true },
  { name: "stranger", sample: "drop-off", isStranger: true },
  { name: "stranger-completed", sample: "completed", isStranger: true },
  ...["getting-there", "how-it-works", "simplified", "update-email"].map((page) => ({
    name: `page-${page}`,
    sample: "drop-off" as const,
    path: `/${page}`,
  })),
  { name: "page-how-it-works-ups", sample: "ups", path: "/how-it-works" },
  { name: "page-how-it-works-auto", sample: "auto", path: "/how-it-works" },
  { name: "page-how-it-works-lockers", sample: "lockers", path: "/how-it-works" },
  { name: "page-how-it-works-pay-at-store", sample: "pay-at-store", path: "/how-it-works" },
  { name: "page-simplified-ups", sample: "ups", path: "/simplified" },
];

const sizes = { phone: { width: 390, height: 844 }, wide: { width: 1280, height: 800 } };

async function takePictures() {
  mkdirSync(folder, { recursive: true });
  const sandbox = await startSandbox({ appUrl });
  const browser = await chromium.launch({
    executablePath: process.env.CHROMIUM_PATH || "/usr/bin/chromium",
  });
  try {
    for (const { name, sample, fields, path = "", query, isStranger } of shots) {
      if (!name.includes(only)) continue;
      // Else the samples' store is full after a few.
      await sandbox.control({ reset: true });
      const made = await fetch(`${sandbox.url}/samples/${sample}.json`);
      if (!made.ok) throw new Error(`${name}: ${await made.text()}`);
      const { id, nonce } = (await made.json()) as { id: string; nonce: string };
      if (fields) await sandbox.control({ booking: { id, ...fields } });
      const search = new URLSearchParams({
        ...query,
        ...(!isStranger && { reservationNonce: nonce }),
      });
      for (const [size, viewport] of Object.entries(sizes)) {
        const context = await browser.newContext({ viewport, locale: "en-US" });
        await context.addInitScript(
          (url) => Object.assign(globalThis, { tarvikSandboxUrl: url }),
          sandbox.url,
        );
        const page = await context.newPage();
        page.on("pageerror", ({ message }) => console.log(`${name}, ${size}: ${message}`));
        await page.goto(`${appUrl}/en/s/confirmation/${id}${path}?${search}`, { timeout: 120_000 });
        await page.getByRole("heading").first().waitFor({ timeout: 60_000 });
        await page.waitForLoadState("networkidle", { timeout: 5000 }).catch(() => undefined);
        await page.screenshot({ path: join(folder, `${name}-${size}.png`) });
        await context.close();
      }
      console.log(name);
    }
  } finally {
    await browser.close();
    await sandbox.stop();
  }
}

void takePictures();
