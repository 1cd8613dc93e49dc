/*
 * Lets a customer change, cancel and tip on two sample bookings, and compares the ledger with the
 * buttons that were pressed. Each press is recorded with its signed amount before the click, and
 * `check` later asks whether the money that moved can be explained by these records. One sample is
 * edited and cancelled, the other only gets tips, so a cancellation doesn't stand in the way of
 * tipping. Failed actions are logged by `attempt` and are no problem in themselves; only `settle`
 * insists that one works.
 */
import type { Locator, Page } from "@playwright/test";

import type { Sample } from "../../sandbox/testing";
import { readAmount } from "../checkoutPage";
import { attempt, type Habits, oneOf, type Person, tap, visit } from "./person";

const SHORT = { timeout: 5000 };
const LONG = { timeout: 15_000 };

/** A press on a button next to an amount, which is negative if the money comes back. */
interface Press {
  id: string;
  purpose: "cancellation" | "edit" | "tip";
  amount: number;
}

/** Whether some of these amounts, each used at most once, add up to the money that has moved. */
const explains = (amounts: number[], moved: number): boolean =>
  moved === 0 ||
  amounts.some((amount, index) => explains(amounts.slice(index + 1), moved - amount));

/** A customer who has bookings, and changes, cancels or tips. */
export async function owning(person: Person): Promise<Habits> {
  const { sandbox, say } = person;
  const front = () => person.tabs[0]!;
  const presses: Press[] = [];
  const booking = await sandbox.addSample("drop-off");
  const stay = await sandbox.addSample("to-review");

  const open = (page: Page, { path }: Sample) => visit(page, path, LONG);

  // Records the press before the click, since a click that seems to fail may still have reached
  // the back end. In 40 of 100 cases it is a double click, yet it is recorded once, so money that
  // moves twice stands out.
  async function press(button: Locator, { id, purpose, amount }: Press) {
    say(`   presses "${await button.textContent(SHORT)}" for ${amount / 100}`);
    presses.push({ id, purpose, amount });
    await tap(person, button, 40);
  }

  /** The amounts in a text, such as in the last question before a cancellation. */
  const readAmounts = (text: string) =>
    [...text.matchAll(/[€£$]\d+\.\d\d/g)].map(([amount]) => readAmount(amount));

  async function changeBags(name = oneOf(person, ["Regular +", "Regular +", "Regular −"])) {
    // A cancelled booking can't be edited, so the step ends here and counts as done.
    if ((await findStatus()) === "CANCELLED") return;
    const page = front();
    await open(page, booking);
    await page.getByRole("button", { name: "Edit", exact: true }).click(LONG);
    const sheet = page.getByRole("dialog");
    await sheet.getByRole("button", { name, exact: true }).click(SHORT);
    const confirm = sheet.getByRole("button", { name: /^Confirm( and pay)?$/, disabled: false });
    await confirm.waitFor(LONG);
    const [amount = 0] = readAmounts(await sheet.innerText(SHORT));
    // The label tells the direction: "Confirm and pay" charges the amount, while a plain "Confirm"
    // means that it comes back or is zero.
    const isPaid = (await confirm.textContent(SHORT)) !== "Confirm";
    await press(confirm, { id: booking.id, purpose: "edit", amount: isPaid ? amount : -amount });
    // If money comes back, a page of its own says this.
    await page.getByText(/^Your booking (has been updated\.|was updated)$/).waitFor(LONG);
    say("   reads that the booking has been updated");
  }

  async function cancel() {
    if ((await findStatus()) === "CANCELLED") return;
    const page = front();
    // Turns a path such as "/x?a=1" into "/x/cancel?a=1", which keeps the query.
    await open(page, { ...booking, path: booking.path.replace("?", "/cancel?") });
    await page.getByRole("radio", { name: "Found another service" }).click(LONG);
    await page.getByRole("button", { name: "Continue" }).click(SHORT);
    await page.getByRole("button", { name: "Get a refund instead" }).click(SHORT);
    const question = page
      .getByRole("dialog")
      .filter({ has: page.getByRole("button", { name: "Cancel Booking" }) });
    const way = question.getByRole("radio", { name: "Original payment method" });
    // The choice of a refund way may be missing. Then the click fails after five seconds, and the
    // text of the whole question tells where the money goes.
    const toCard = await attempt(person, () => way.click(SHORT));
    const text = await (toCard ? way : question).innerText(SHORT);
    const isToCard = /original payment method/i.test(text);
    const [amount = 0] = readAmounts(text);
    // Only money that returns to the original payment method is expected in the ledger. For any
    // other way the amount is 0.
    await press(question.getByRole("button", { name: "Cancel Booking" }), {
      id: booking.id,
      purpose: "cancellation",
      amount: isToCard ? -amount : 0,
    });
    await page
      .getByRole("button", { name: "Done" })
      .or(page.getByText("Cancelled", { exact: true }))
      .first()
      .waitFor(LONG);
    say("   reads that the booking is cancelled");
  }

  async function tip() {
    const page = front();
    await open(page, stay);
    const button = (name: RegExp | string) =>
      page.getByRole("button", { name, exact: typeof name === "string" });
    await button(/^How was your experience|Your review/).click(LONG);
    const star = page.getByRole("radio", { name: "5 / 5" });
    // Stars and praise are optional here: if they can't be pressed, the customer still goes on to
    // the tip.
    if (await attempt(person, () => star.click(SHORT))) {
      await attempt(person, () => button("Fast service").click(SHORT));
    }
    await button("Continue").click(SHORT);
    await button("Skip").click(SHORT);
    await button("€3").click(SHORT);
    await press(button("Tip the store · €3"), { id: stay.id, purpose: "tip", amount: 300 });
  }

  async function findStatus() {
    const { reservations } = await sandbox.control({});
    return reservations.find(({ id }) => id === booking.id)?.status;
  }

  return {
    steps: [
      {
        name: "wants more or fewer bags",
        weight: 45,
        take: () => attempt(person, () => changeBags()),
      },
      { name: "cancels", weight: 10, take: () => attempt(person, cancel) },
      { name: "tips the store", weight: 15, take: () => attempt(person, tip) },
    ],

    async check() {
      // The original payment has no press in this story, so it is left out.
      const entries = (await sandbox.ledger()).filter(({ purpose }) => purpose !== "booking");
      const problems: string[] = [];
      for (const { id } of [booking, stay]) {
        for (const purpose of ["edit", "cancellation", "tip"] as const) {
          const moved = entries
            .filter((entry) => entry.reservationId === id && entry.purpose === purpose)
            .reduce((sum, { kind, amount }) => sum + (kind === "refund" ? -amount : amount), 0);
          // For edits, any selection of presses may have gone through. After presses for 500 and
          // -200, the ledger may show 0, 500, -200 or 300, but not 1000. For two tips of 300, only
          // 0 or 300 will do, not 600.
          const named = presses
            .filter((each) => each.id === id && each.purpose === purpose)
            .map(({ amount }) => amount);
          // People who press again still want only one cancellation or tip.
          const isFine =
            purpose === "edit" ? explains(named, moved) : [0, ...named].includes(moved);
          if (!isFine) {
            problems.push(`${purpose}: ${moved / 100} moved, pressed for ${named.join(", ")}`);
          }
        }
      }
      return problems;
    },

    /** Expects that the booking can be changed or, if it was cancelled, that its page says so. */
    async settle() {
      const status = await findStatus();
      if (status !== "CANCELLED") {
        // Names the button, so that the last change is always one more bag and not a random
        // choice.
        return (await attempt(person, () => changeBags("Regular +")))
          ? []
          : [`Can't change a booking that is ${status}`];
      }
      await open(front(), booking);
      const isTold = await attempt(person, () =>
        front()
          .getByText(/cancelled/i)
          .first()
          .waitFor(LONG),
      );
      return isTold ? [] : ["Isn't told that the booking is cancelled"];
    },
  };
}
