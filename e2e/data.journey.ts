import type { BrowserContext } from "@playwright/test";

import { enterCard, payButton } from "./checkoutPage";
import { expect, test } from "./fixtures";

// Where nobody is asked about cookies first.
test.use({ timezoneId: "America/New_York" });
test.skip(Boolean(process.env.APP_URL), "A development server sends far more.");

/** Travellers pay for each of them abroad. A little above what it takes today. */
const LIMITS = { first: 1_250_000, second: 120_000 };

/** Books from the search to the code, and answers what came over the line. */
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
  // What is fetched for later arrives first.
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
    // Whether there is a line at all is looked at all the time, by a few bytes.
    if (!request.url().endsWith("/ping")) asked.push(request.url());
  });
  await show("hidden");
  await page.clock.runFor("11:00");
  expect(asked).toEqual([]);
  await show("visible");
  await expect.poll(() => asked.length, "On return all is up to date").toBeGreaterThan(0);
});
