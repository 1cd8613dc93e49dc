import type { BrowserContext, Page } from "@playwright/test";

import type { Sandbox } from "../sandbox/testing";
import { createWorld } from "../sandbox/world";
import { button } from "./button";
import {
  enterCard,
  enterGuest,
  findOpenStores,
  payButton,
  payUntilSecondQuestion,
  readAmount,
} from "./checkoutPage";
import { shiftClock } from "./clock";
import { expect, test } from "./fixtures";
import { enterEmailAndCode } from "./signIn";

const ASKING_CARD = "4000 0025 0000 3155";
/** The back end gives up an unpaid booking after ten minutes. */
const TOO_LATE = 12;

const hotel = createWorld({ seed: 1 }).stores.find(
  ({ partnershipInfo, excludedReservationSources }) =>
    (partnershipInfo?.freeDays ?? 0) > 0 && !excludedReservationSources.length,
)!;

interface Visit {
  page: Page;
  context: BrowserContext;
  sandbox: Sandbox;
}

async function passMinutes({ context, sandbox }: Visit, minutes: number) {
  await sandbox.control({ advanceMinutes: minutes });
  await context.addInitScript(shiftClock, minutes * 60_000);
}

async function openBegunBooking({ page, sandbox }: Visit) {
  const { reservations } = await sandbox.control({});
  await page.goto(`/en/s/confirmation/${reservations[0]!.id}`);
}

async function tryAgain(visit: Visit) {
  await passMinutes(visit, TOO_LATE);
  await openBegunBooking(visit);
  await button(visit.page, "Try again").click();
}

const dates = "from=2027-06-14T1000&to=2027-06-20T1000";

const orders = {
  "four bags, other days and a code": async ({ page, sandbox }: Visit) => {
    const [store] = await findOpenStores(sandbox);
    await page.goto(`/en/s/location/${store}/book?${dates}&standardBags=4&couponCode=TARVIK10`);
    await enterGuest(page, ASKING_CARD);
  },
  "a hotel's offer": async ({ page }: Visit) => {
    await page.goto(`/en/s/location/${hotel.id}/partnership-book?${dates}`);
    await button(page, "Book now").click();
    await enterGuest(page, ASKING_CARD);
  },
  credits: async ({ page, sandbox }: Visit) => {
    const [store] = await findOpenStores(sandbox);
    await page.goto(`/en/s/location/${store}/book?couponCode=HALFPRICE&${dates}`);
    await button(page, "Sign in").first().click();
    await enterEmailAndCode(page, sandbox);
    await page.getByRole("radio", { name: "Add credit card" }).click();
    await enterCard(page, ASKING_CARD);
    await page.getByRole("switch").click();
    await expect(page.getByText("Tarvik credits", { exact: true })).toBeVisible();
  },
};

/** Opens the same store and stay, as a search does: no other parameter is left. */
async function openFromStore({ page }: Visit) {
  const [path] = page.url().split(/\/book/);
  const bags = /standardBags=\d/.exec(page.url())?.[0] ?? "";
  await page.goto(`${path}?${dates}&${bags}`);
  await button(page, /^Book this/)
    .first()
    .click();
}

const ways: Record<string, (visit: Visit) => Promise<unknown>> = {
  "a reload": ({ page }) => page.reload(),
  "a reload when the booking was given up": async (visit) => {
    await passMinutes(visit, TOO_LATE);
    await visit.page.reload();
    await expect(payButton(visit.page)).toBeEnabled();
    await visit.page.reload();
  },
  "the booking's page": async (visit) => {
    await openBegunBooking(visit);
    await button(visit.page, "Continue to payment").click();
  },
  "the failed booking's page": tryAgain,
  "the store's page": openFromStore,
};

const rows: [keyof typeof orders, keyof typeof ways][] = [
  ["four bags, other days and a code", "the failed booking's page"],
  ["four bags, other days and a code", "the store's page"],
  ["a hotel's offer", "the failed booking's page"],
  ["a hotel's offer", "the store's page"],
  ["credits", "a reload"],
  ["credits", "a reload when the booking was given up"],
  ["credits", "the booking's page"],
  ["credits", "the failed booking's page"],
];

for (const [order, way] of rows) {
  test(`an interrupted payment is continued from ${way} at its price: ${order}`, async ({
    page,
    context,
    sandbox,
  }) => {
    test.slow();
    const visit = { page, context, sandbox };
    await orders[order](visit);
    await expect(payButton(page)).toBeEnabled();
    const price = (await payButton(page).textContent())!;
    const stay = page.getByTestId("edit-dates").locator("..");
    const read = (await stay.textContent())!;
    const agree = await payUntilSecondQuestion(page);
    await ways[way]!(visit);
    await expect(payButton(page)).toHaveText(price);
    await expect(stay).toHaveText(read);

    const before = (await sandbox.ledger()).length;
    await payButton(page).click();
    await agree.click();
    await expect(page).toHaveURL(/\/bookingConfirmed\//);
    const charges = (await sandbox.ledger()).slice(before).filter(({ kind }) => kind === "charge");
    expect(charges.map(({ amount }) => amount)).toEqual([readAmount(price)]);
  });
}

const HALF_HOUR_MS = 30 * 60_000;
const inHours = (hours: number) =>
  new Date(
    Math.ceil((Date.now() + 2 * hours * HALF_HOUR_MS) / HALF_HOUR_MS) * HALF_HOUR_MS,
  ).toISOString();

for (const from of ["a new tab", "the failed booking's page"]) {
  test(`a move that took too long to pay still cancels the old booking, continued from ${from}`, async ({
    page: first,
    context,
    sandbox,
  }) => {
    test.slow();
    const { id, nonce } = await sandbox.addSample("drop-off", "");
    await sandbox.control({
      booking: { id, checkInDate: inHours(5), checkOutDate: inHours(9) },
      mishap: {
        operation: "RebookAtSelectedStore",
        action: "error",
        code: "insufficient_credits_to_place_reservation",
      },
    });
    await first.goto(
      `/en/s/confirmation/${id}/rebook?reservationNonce=${nonce}&reason=STORE_CLOSED`,
    );
    await button(first, "Rebook at selected store").click();
    await enterGuest(first, ASKING_CARD);
    const promise = await first.getByText("We'll cancel your booking at").innerText();
    await payUntilSecondQuestion(first);
    const visit = { page: first, context, sandbox };
    if (from === "a new tab") {
      const address = first.url();
      await passMinutes(visit, TOO_LATE);
      await first.close();
      visit.page = await context.newPage();
      await visit.page.goto(address);
    } else await tryAgain(visit);
    const { page } = visit;
    await expect(page.getByText(promise)).toBeVisible();
    await payButton(page).click();
    await button(page, "Yes, it’s me").click();
    await expect(page.getByText("Your booking was successfully moved")).toBeVisible();
  });
}
