import type { BrowserContext } from "@playwright/test";

import { enterCard, payButton, READING_MS } from "./checkoutPage";
import { expect, test } from "./fixtures";

test.skip(Boolean(process.env.APP_URL), "A development server sends far more.");

/** In bytes, a little more than a booking takes today. Abroad, travellers pay for each of them. */
const LIMITS = { first: 1_250_000, second: 120_000 };

/** Books and opens the booking's page. Returns what was downloaded, the largest first. */
async function book(context: BrowserContext, visit: string) {
  const page = await context.newPage();
  const line = await context.newCDPSession(page);
  await line.send("Network.enable");
  const files = new Map<string, { url: string; bytes: number }>();
  line.on("Network.responseReceived", ({ requestId, response }) =>
    files.set(requestId, { url: response.url, bytes: 0 }),
  );
  line.on("Network.loadingFinished", ({ requestId, encodedDataLength }) => {
    const file = files.get(requestId);
    if (file) file.bytes = encodedDataLength;
  });

  await page.goto("/");
  // Otherwise a busy machine would leave the map's pictures to the second visit.
  await page.waitForLoadState("networkidle");
  await page.getByRole("button", { name: "Book this store" }).first().click();
  await page.getByRole("radio", { name: /Credit card|4242/ }).click();
  if (visit === "first") {
    await page.getByLabel("Email").fill("ann@example.com");
    await enterCard(page, "4242 4242 4242 4242");
  }
  await payButton(page).click();
  await expect(page.getByRole("heading", { name: "Booking confirmed!" })).toBeVisible();
  await page.goto("/en/s/reservations");
  await page
    .getByRole("button", { name: /Drop-off/ })
    .first()
    .click();
  await expect(page.getByText("Cancel booking")).toBeVisible();
  // On a busy machine, the app is late to load what people may need next. Count it in this visit.
  await page.waitForTimeout(READING_MS);
  await page.waitForLoadState("networkidle");
  const all = [...files.values()].sort((a, b) => b.bytes - a.bytes);
  await page.close();
  return { all, bytes: all.reduce((sum, file) => sum + file.bytes, 0) };
}

test.use({ isCompressed: true });

test("a booking costs little data, and a second one hardly any", async ({ context }) => {
  for (const [visit, limit] of Object.entries(LIMITS)) {
    const { all, bytes } = await book(context, visit);
    console.log(`${visit} visit: ${all.length} requests, ${(bytes / 1e6).toFixed(2)} MB`);
    const largest = all.slice(0, 12).map((file) => `${file.bytes} ${file.url}`);
    expect(bytes, `The largest:\n${largest.join("\n")}`).toBeLessThan(limit);
    const pictures = all.map(({ url }) => url).filter((url) => url.includes("/-/format/"));
    expect(pictures.filter((url) => !/\d+x\d+/.test(url))).toEqual([]);
  }
});

test("a tab that nobody looks at asks for nothing", async ({ page }) => {
  await page.clock.install();
  await page.goto("/");
  await page.getByRole("button", { name: "Book this store" }).first().click();
  await expect(page.getByRole("heading", { name: "Your booking", exact: true })).toBeVisible();
  // Wait until the app has loaded what people may need next.
  await page.clock.runFor("01:00");
  await page.waitForLoadState("networkidle");

  const show = (visibility: string) =>
    page.evaluate((state) => {
      Object.defineProperty(document, "visibilityState", { configurable: true, value: state });
      Object.defineProperty(document, "hidden", { configurable: true, value: state === "hidden" });
      document.dispatchEvent(new Event("visibilitychange"));
    }, visibility);
  const asked: string[] = [];
  page.on("request", (request) => {
    // Leave out the app's checks of the connection, which take only a few bytes.
    if (!request.url().endsWith("/ping")) asked.push(request.url());
  });
  await show("hidden");
  await page.clock.runFor("11:00");
  expect(asked).toEqual([]);
  await show("visible");
  await expect.poll(() => asked.length, "On return all is up to date").toBeGreaterThan(0);
});
