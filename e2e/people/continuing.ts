import { DateTime } from "luxon";

import { createWorld } from "../../sandbox/world";
import { button } from "../button";
import {
  enterGuest,
  findOpenStores,
  payButton,
  payUntilSecondQuestion,
  readAmount,
} from "../checkoutPage";
import { expect } from "../fixtures";
import { hotel } from "../kioskTablet";
import { attempt, chance, type Habits, letPass, oneOf, type Person, visit } from "./person";

const LONG = { timeout: 20_000 };
/** The app first waits until no payment that was sent before can arrive any more. */
const HELD = { timeout: 90_000 };
const LINK_TIME = "yyyy-MM-dd'T'HHmm";

/** Some hotels take nobody who comes by their sign, except their own guests. */
const shops = new Set(
  createWorld({ seed: 1 }).stores.flatMap(({ id, partnershipInfo }) => (partnershipInfo ? [] : id)),
);

/** After ten minutes, the back end drops an unpaid booking. */
const PATIENCE = 5;

/**
 * A customer whose payment is interrupted again and again, and who goes on with it from anywhere.
 * Whatever they read at the first press must stand there at each further one, and is booked once.
 */
export async function continuing(person: Person): Promise<Habits> {
  const { random, sandbox, say } = person;
  const problems: string[] = [];
  const page = person.tabs[0]!;
  const promise = page.getByText("We'll cancel your booking at");
  const agree = button(page, "Yes, it’s me");
  let waited = 0;
  let replacedId: string | undefined;

  /** What the checkout says now. */
  const read = async () => ({
    price: (await payButton(page).textContent(LONG)) ?? "",
    times: (await page.getByTestId("edit-dates").innerText(LONG)).replace(/\s+/g, " "),
    bags: await page.getByTestId("edit-bags").innerText(LONG),
    promise: (await promise.isVisible()) ? await promise.innerText(LONG) : "none",
  });

  const stores = (await findOpenStores(sandbox)).filter((each) => shops.has(each));
  const store = `/en/s/location/${oneOf(person, stores.slice(0, 5))}`;
  const ways: Record<string, () => Promise<unknown>> = {
    "a search": () => visit(page, `${store}/book`, LONG),
    "a search for certain times": async () => {
      const now = DateTime.fromISO((await sandbox.control({})).now, { zone: "Europe/London" });
      const from = now.startOf("hour").plus({ minutes: now.minute < 30 ? 30 : 60 });
      const to = from.plus({ hours: 1 + random.integer(40) });
      const dates = `from=${from.toFormat(LINK_TIME)}&to=${to.toFormat(LINK_TIME)}`;
      await visit(page, `${store}/book?${dates}&bags=${1 + random.integer(3)}`, LONG);
    },
    "a store's sign": async () => {
      const sign = "utm_source=store_sign&utm_campaign=signage&ref=SIGN";
      await visit(page, `${store}/instant-book?${sign}`, LONG);
      await button(page, "Book now").click(LONG);
    },
    "a hotel's link": async () => {
      const dates = "from=2027-06-14T1000&to=2027-06-20T1000";
      await visit(page, `/en/s/location/${hotel.id}/partnership-book?${dates}`, LONG);
      await button(page, "Book now").click(LONG);
    },
    "a booking that has to move": async () => {
      const { id, nonce } = await sandbox.addSample("drop-off");
      replacedId = id;
      const code = "insufficient_credits_to_place_reservation";
      const refusal = { operation: "RebookAtSelectedStore", action: "error", code } as const;
      await sandbox.control({ mishap: refusal });
      const query = `reservationNonce=${nonce}&reason=STORE_CLOSED`;
      await visit(page, `/en/s/confirmation/${id}/rebook?${query}`, LONG);
      await button(page, "Rebook at selected store").click(LONG);
      await promise.waitFor(LONG);
    },
  };

  const isKept = chance(person, 50);
  await sandbox.control({ keepUnpaidBooking: isKept });
  // Soon after the first press, the next half hour begins.
  await letPass(person, 26 + random.integer(4));
  const way = oneOf(person, Object.keys(ways));
  say(`comes by ${way}${isKept ? ", and unpaid bookings keep their place" : ""}`);
  await ways[way]!();
  await enterGuest(page, "4000 0025 0000 3155", "kim@example.com");
  const first = await read();
  say(`reads ${Object.values(first).join(", ")}`);
  const before = (await sandbox.ledger()).length;
  await payUntilSecondQuestion(page);
  const checkout = new URL(page.url());
  checkout.searchParams.delete("replaces");
  const begun = (await sandbox.control({})).reservations.find(
    ({ status }) => status === "PROCESSING",
  );
  const id = begun?.id ?? "";

  /** Checks that the page offers the same, and perhaps presses, without answering the bank. */
  async function goOn(isPressed = chance(person, 50)) {
    try {
      await expect.poll(read, LONG).toEqual(first);
    } catch {
      problems.push(`Reads ${JSON.stringify(await read().catch(String))}`);
    }
    if (!isPressed || problems.length > 0) return;
    say("   presses, and is interrupted");
    await payButton(page).click(LONG);
    await agree.waitFor(LONG);
  }

  const continueToPayment = (patience: typeof LONG) =>
    button(page, "Continue to payment").click(patience);

  async function askForAnotherBag() {
    // Otherwise the back end just makes the new booking.
    if (!isKept) return;
    await page.reload(LONG);
    await page.getByTestId("edit-bags").click(LONG);
    await button(page, "Regular +").click(LONG);
    await page.getByTestId("apply-button").or(button(page, "Save")).first().click(LONG);
    await expect(payButton(page)).not.toHaveText(first.price, LONG);
    await payButton(page).click(LONG);
    await continueToPayment(HELD);
    await goOn();
  }

  const steps: [string, number, () => Promise<unknown>][] = [
    ["reloads the page", 20, () => page.reload(LONG).then(() => goOn())],
    ["opens the checkout again", 20, () => visit(page, checkout.href, LONG).then(() => goOn())],
    [
      "goes on from the booking's page",
      20,
      async () => {
        await visit(page, `/en/s/confirmation/${id}`, LONG);
        await continueToPayment(LONG);
        await goOn();
      },
    ],
    ["asks for another bag", 8, askForAnotherBag],
    [
      "takes a while",
      20,
      async () => {
        if (waited++ < PATIENCE) await letPass(person, 1);
      },
    ],
  ];

  return {
    steps: steps.map(([name, weight, act]) => ({
      name,
      weight,
      async take() {
        if (!(await attempt(person, act))) problems.push(`Can't go on: ${name}`);
      },
    })),
    check: async () => problems,
    async settle() {
      await page.reload(LONG);
      if (page.url().includes("/confirmation/")) await continueToPayment(LONG);
      await goOn(true);
      if (problems.length > 0) return problems;
      await agree.click(LONG);
      await page.getByText("Booking confirmed!").waitFor(HELD);
      if (replacedId) await page.getByText("Your booking was successfully moved").waitFor(HELD);
      const charges = (await sandbox.ledger())
        .slice(before)
        .filter(({ kind }) => kind === "charge");
      const paid = charges.map(({ reservationId, amount }) => `${amount} for ${reservationId}`);
      const promised = `${readAmount(first.price)} for ${id}`;
      return paid.join() === promised
        ? []
        : [`Was to pay ${promised}, and has paid ${paid.join()}`];
    },
  };
}
