import { expect, type Page } from "@playwright/test";

import type { Sandbox } from "../sandbox/testing";
import { askSandbox } from "./askSandbox";
import { button } from "./button";

/** The ids of stores that are open day and night, nearest first. */
export async function findOpenStores(sandbox: Sandbox): Promise<string[]> {
  const query = `{ stores(coordinates: { latitude: 51.53, longitude: -0.125 }, first: 40) {
    edges { node { id displayStatus tags { key } } } } }`;
  const data = await askSandbox(sandbox, query);
  const stores: { id: string; displayStatus: string; tags: { key: string }[] }[] =
    data.stores.edges.map((edge: { node: unknown }) => edge.node);
  return stores
    .filter(
      ({ displayStatus, tags }) =>
        displayStatus === "OPEN" && tags.some(({ key }) => key === "open_24_7"),
    )
    .map(({ id }) => id);
}

/** How long people read the page. By then, whatever must not happen would have happened. */
export const READING_MS = 1500;

/**
 * Waits until the app has noted that the customer saw how the booking ended. Until then, the next
 * press on a pay button leads to that booking instead of making another one.
 */
export const waitUntilSeen = (page: Page) =>
  expect
    .poll(() =>
      page.evaluate(() => {
        const begun = JSON.parse(localStorage.getItem("unfinished_bookings") ?? "[]");
        return begun.every(({ seenAt }: { seenAt?: number }) => seenAt);
      }),
    )
    .toBe(true);

export const payButton = (page: Page) => page.getByRole("button", { name: /^Pay [^\d]*[\d.]+$/ });

/** The amount on a button or a wallet's sheet, in hundredths. */
export const readAmount = (text: string) => Math.round(Number(text.replace(/[^\d.]/g, "")) * 100);

export async function enterCard(page: Page, number: string) {
  await page.getByLabel("Name on card").fill("Ann Lee");
  await page.getByLabel("Card number").fill(number);
  await page.getByLabel("Expiry date").fill("12/40");
  await page.getByLabel("Security code").fill("123");
}

export async function enterGuest(page: Page, card: string, email = "ann@example.com") {
  await page.getByRole("radio", { name: "Credit card" }).click();
  await page.getByLabel("Email").fill(email);
  await enterCard(page, card);
}

/** Pays with a card whose bank asks twice: to save the card, and to pay. Leaves the second question open. */
export async function payUntilSecondQuestion(page: Page) {
  await payButton(page).click();
  const agree = button(page, "Yes, it’s me");
  await Promise.all([page.waitForResponse(/confirm-payment/), agree.click()]);
  await expect(agree).toBeVisible();
  return agree;
}
