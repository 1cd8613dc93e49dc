import type { Page } from "@playwright/test";

import { expect, test } from "./fixtures";

// Where nobody is asked about cookies first.
test.use({ timezoneId: "America/New_York" });

const windows = (page: Page) => page.getByRole("dialog");

async function openWindow(page: Page, name: string) {
  await page.getByRole("button", { name }).click();
  await expect(windows(page)).toBeVisible();
}

const promoCode = (page: Page) => page.getByRole("button", { name: "Add promo code" });

const STORE = /\/location\/london-001(\?.*)?$/;
const CHECKOUT = /\/location\/london-001\/book/;

async function openCheckout(page: Page) {
  await page.getByRole("button", { name: "Book this store", exact: true }).click();
  await expect(page).toHaveURL(CHECKOUT);
  await expect(promoCode(page)).toBeVisible();
}

test("Back closes a window and then leaves the page", async ({ page }) => {
  const openPromoCode = () => openWindow(page, "Add promo code");
  await page.goto("/en/s/location/london-001");
  await openCheckout(page);

  await test.step("a window is left, and its page stays", async () => {
    await openPromoCode();
    await page.goBack();
    await expect(windows(page)).toBeHidden();
    await expect(page).toHaveURL(CHECKOUT);
  });

  await test.step("Forward opens nothing again, and takes nothing away", async () => {
    await page.goForward();
    await page.waitForTimeout(500);
    await expect(windows(page)).toBeHidden();
    await expect(page).toHaveURL(CHECKOUT);
  });

  await test.step("what was closed by hand costs no Back", async () => {
    await openPromoCode();
    await page.keyboard.press("Escape");
    await expect(windows(page)).toBeHidden();
    await page.goBack();
    await expect(page).toHaveURL(STORE);
    await openCheckout(page);
  });

  await test.step("nor does what a reload has closed", async () => {
    await openPromoCode();
    await page.reload();
    await expect(promoCode(page)).toBeVisible();
    await page.goBack();
    await expect(page).toHaveURL(STORE);
  });
});

test("a link opened cold keeps its page when a window on it is left", async ({ page }) => {
  await page.goto("/en/s/location/london-001");
  await openWindow(page, "Pictures");
  await page.goBack();
  await expect(windows(page)).toBeHidden();
  await expect(page.getByRole("heading", { level: 1 })).toBeVisible();
  await page.goBack();
  expect(page.url()).toBe("about:blank");
});

test("a window that closes because the app goes on to another page doesn't come in between", async ({
  page,
}) => {
  await page.goto("/en/s/location/london-001");
  await openCheckout(page);
  await page.getByRole("radio", { name: "Google Pay" }).click();
  await openWindow(page, "Google Pay");
  await windows(page).getByLabel("E-mail").fill("kim@example.com");
  await windows(page).getByRole("button", { name: /^Pay/ }).click();
  await expect(page.getByText("Booking confirmed!")).toBeVisible({ timeout: 20_000 });
  await expect(windows(page)).toBeHidden();

  await page.goBack();
  await expect(page.getByText("Booking confirmed!")).toBeHidden();
  await expect(page).not.toHaveURL(CHECKOUT);
  await page.goForward();
  await expect(page.getByText("Booking confirmed!")).toBeVisible();
});
