import type { BrowserContext, Page } from "@playwright/test";

import { createWorld } from "../sandbox/world";
import { button } from "./button";

/** The tablet stands in this hotel, which takes cash and stores its own guests' bags for free. */
export const hotel = createWorld({ seed: 1 }).stores.find(
  ({ city, acceptsDirectPayments, partnershipInfo }) =>
    city.currency === "EUR" && acceptsDirectPayments && (partnershipInfo?.freeDays ?? 0) > 0,
)!;

export const TABLET = {
  viewport: { width: 1280, height: 800 },
  timezoneId: hotel.city.timezone,
};

/** Binds the device to the hotel, as staff do in the developer screen. */
export async function bindTablet(context: BrowserContext) {
  await context.addInitScript(
    ([key, binding]) => localStorage.getItem(key) ?? localStorage.setItem(key, binding),
    ["useKioskStore", JSON.stringify({ enabled: true, storeId: hotel.id })] as const,
  );
}

/** Answers all questions from the start screen to the summary. */
export async function chooseStay(page: Page, guest: "hotel" | "walk-in" = "walk-in") {
  await button(page, "Start booking").click();
  await page.getByText(guest === "hotel" ? "I'm a Hotel guest" : "I’m not a guest").click();
  await button(page, "Continue").click();
  await button(page, "Continue").click();
  await page.getByText("Your booking").waitFor();
}

export async function complete(page: Page, email: string) {
  await button(page, "Continue").click();
  await page.getByPlaceholder("Tell us your name").fill("Ann Lee");
  await page.getByPlaceholder("Enter your email").fill(email);
  await button(page, "Complete Booking").click();
}
