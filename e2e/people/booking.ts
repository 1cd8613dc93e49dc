import type { Locator, Page } from "@playwright/test";

import { askSandbox } from "../askSandbox";
import { enterCard, findOpenStores, payButton, readAmount } from "../checkoutPage";
import { signIn as signInOnPage } from "../signIn";
import { attempt, chance, type Habits, oneOf, type Person, tap, visit } from "./person";
import { badBackend } from "./trouble";

const EMAIL = "kim@example.com";
/** Where confirmations arrive. If PayPal pays, that is the address of PayPal's stand-in. */
const MAILBOXES = [EMAIL, "pat@example.com"];
const SHORT = { timeout: 5000 };
const LONG = { timeout: 15_000 };
/** For what must appear, however busy the machine is. */
const SURE = { timeout: 60_000 };
const CARDS = [
  "4242 4242 4242 4242",
  "4242 4242 4242 4242",
  "4242 4242 4242 4242",
  "4000 0000 0000 0341",
  "4000 0025 0000 3155",
];
const WALLET_CARDS = [
  "Card that pays",
  "Card that pays",
  "Card that is declined",
  "Card whose bank asks",
];

/** A text of the confirmation, or of the booking's own page. */
const BOOKED = /^(Booking confirmed!|See what to do)$/;

const appears = (locator: Locator, patience: typeof SHORT) =>
  locator
    .first()
    .waitFor(patience)
    .then(
      () => true,
      () => false,
    );

/** The stay is next week, because one of today would depend on the time at which this runs. */
function nextWeek() {
  const day = new Date(Date.now() + 7 * 86_400_000).toISOString().slice(0, 10);
  return `from=${day}T1000&to=${day}T1800`;
}

/** A customer who wants one booking at a time, and presses "Pay" until it is there. */
export async function booking(person: Person): Promise<Habits> {
  const { sandbox, say } = person;
  const stores = (await findOpenStores(sandbox)).slice(0, 3);
  const earlierEntries = (await sandbox.ledger()).length;
  const earlierCredits = new Set((await sandbox.credits()).map(({ id }) => id));
  let store = stores[0]!;
  let wishes = 1;
  /** The app has said that the booking may exist, so the customer looks for the mail, and waits. */
  let isUnsure = false;
  const seen = new Set<string>();
  const presses: { storeId: string; amount: number }[] = [];
  const problems: string[] = [];
  let told = 0;
  let hasSignedOut = false;
  /** The message that was on the page before the last press, and so doesn't answer it. */
  let notedBefore = "";

  const isContent = () => seen.size >= wishes;
  const front = () => person.tabs[0]!;

  async function readMoney() {
    const entries = (await sandbox.ledger()).slice(earlierEntries);
    const paid = new Map<string, number>();
    for (const { reservationId: id, kind, amount } of entries) {
      paid.set(id, (paid.get(id) ?? 0) + (kind === "charge" ? amount : -amount));
    }
    for (const { id, reservationId, amount } of await sandbox.credits()) {
      if (!reservationId || earlierCredits.has(id)) continue;
      paid.set(reservationId, (paid.get(reservationId) ?? 0) - amount);
    }
    const charges = entries.filter(({ kind }) => kind === "charge");
    return { charges, paidIds: [...paid].filter(([, sum]) => sum > 0).map(([id]) => id) };
  }

  async function storeOf(id: string): Promise<string> {
    const query = `{ reservation(id: "${id}") { store { id } } }`;
    return (await askSandbox(sandbox, query)).reservation.store.id;
  }

  const openCheckout = (page: Page) =>
    attempt(person, () => visit(page, `/en/s/location/${store}/book?${nextWeek()}`, LONG));

  async function readAlert(page: Page) {
    const alert = page.getByRole("alert").filter({ hasText: /\w/ }).first();
    return (await alert.textContent({ timeout: 200 }).catch(() => null)) ?? "";
  }

  /** Reads what the tab in front says about bookings. */
  async function look() {
    const page = front();
    const id = /(?:bookingConfirmed|confirmation)\/(\w+)/.exec(page.url())?.[1];
    if (id && !seen.has(id)) {
      const { reservations } = await sandbox.control({});
      const booked = reservations.find((each) => each.id === id && each.status === "CONFIRMED");
      if (booked && (await appears(page.getByText(BOOKED), SURE))) {
        say(`   sees that ${id} is booked`);
        seen.add(id);
        isUnsure = false;
      }
    }
    if (id && (await page.getByText("Please don't book again").isVisible())) {
      const { reservations } = await sandbox.control({});
      const isOpen = reservations.some((each) => each.id === id && each.status === "PROCESSING");
      if (isOpen && !(await readMoney()).paidIds.includes(id)) {
        problems.push(`Is told to wait for ${id}, which nobody has paid`);
      }
    }
    const text = await readAlert(page);
    if (/look for a confirmation/.test(text)) isUnsure = true;
    // The checkout may say this before any press, so it isn't the answer to one.
    if (/still under way/.test(text)) {
      const booking = page.getByRole("button", { name: "Go to my booking" }).last();
      if (!(await booking.isVisible())) return "";
      say("   opens the booking that is under way");
      await attempt(person, () => booking.click(SHORT));
      return "";
    }
    const unpaid = page.getByRole("button", { name: "Continue to payment" });
    if ((id || /holds your place/.test(text)) && (await unpaid.isVisible())) {
      say("   goes on with a payment that was interrupted");
      await attempt(person, () => unpaid.click(SHORT));
    }
    return text;
  }

  async function lookIntoMail() {
    const mail = (await sandbox.outbox()).find(
      ({ to, kind, link }) =>
        MAILBOXES.includes(to) &&
        kind === "confirmation" &&
        ![...seen].some((id) => link?.includes(id)),
    );
    if (!mail?.link) return;
    say("   finds a booking in the mail");
    await attempt(person, () => visit(front(), mail.link!, LONG));
    await look();
  }

  /** Signs in if the address already belongs to an account, perhaps one that was just made. */
  async function signIn(page: Page) {
    say("   signs in with a code");
    await page.getByRole("button", { name: "Sign in" }).last().click(SHORT);
    const field = page.getByLabel("Enter the confirmation code");
    await field.waitFor(LONG);
    const message = (await sandbox.outbox()).find(
      ({ to, kind }) => to === EMAIL && kind === "code",
    );
    await field.fill(message?.code ?? "");
    await payButton(page).waitFor(LONG);
  }

  async function payWithWallet(page: Page) {
    await page.getByRole("radio", { name: "Google Pay" }).click(SHORT);
    await page.getByRole("button", { name: "Google Pay" }).click(SHORT);
    const sheet = page.getByRole("dialog");
    await sheet.getByLabel("E-mail").fill(EMAIL, SHORT);
    const card = oneOf(person, WALLET_CARDS);
    await sheet.getByRole("radio", { name: card }).click(SHORT);
    await press(page, sheet.getByRole("button", { name: /^Pay/ }), `a wallet: ${card}`);
  }

  async function payWithPaypal(page: Page) {
    await page.getByRole("radio", { name: "PayPal" }).click(SHORT);
    // People wait for the price, and so does the button.
    const total = page.getByText("Total", { exact: true }).last().locator("..");
    const amount = readAmount((await total.filter({ hasText: /\d/ }).textContent(LONG)) ?? "");
    const named = page.getByRole("button", { name: "PayPal", exact: true });
    const button = page.getByTestId("pay-with-paypal-button").or(named).first();
    await press(page, button, "PayPal", amount);
    // PayPal doesn't ask customers who have agreed before.
    const agree = page.getByRole("button", { name: "Agree" });
    if (await appears(agree, { timeout: 2000 })) await agree.click(SHORT);
  }

  async function payWithCard(page: Page, number = oneOf(person, CARDS)) {
    const saved = page.getByRole("radio", { name: /\d{4}$/ }).first();
    if (await saved.isVisible()) {
      await saved.click(SHORT);
      return press(page, payButton(page), "a saved card");
    }
    await page.getByRole("radio", { name: /card/i }).last().click(SHORT);
    const email = page.getByLabel("Email", { exact: true });
    if (await email.isVisible()) await email.fill(EMAIL);
    await enterCard(page, number);
    await press(page, payButton(page), number);
  }

  async function press(page: Page, button: Locator, way: string, total?: number) {
    const amount = total ?? readAmount((await button.textContent(SHORT)) ?? "");
    const storeId = /location\/([\w-]+)/.exec(page.url())?.[1] ?? "";
    say(`   pays ${amount / 100} at ${storeId} with ${way}`);
    presses.push({ storeId, amount });
    notedBefore = await readAlert(page);
    await tap(person, button);
  }

  async function watch(seconds: number) {
    const page = front();
    for (const until = Date.now() + seconds * 1000; Date.now() < until;) {
      const question = page.getByRole("button", { name: "Yes, it’s me" });
      if (await question.isVisible()) {
        if (chance(person, 30)) return;
        const answer = chance(person, 80)
          ? question
          : page.getByRole("button", { name: "No, refuse" });
        // The question may be closing already, after an earlier answer.
        await attempt(person, async () => {
          say(`   answers the bank: ${await answer.textContent(SHORT)}`);
          await answer.click(SHORT);
        });
      }
      const alert = await look();
      if (isContent()) return;
      if (alert && alert !== notedBefore && !page.url().includes("login")) {
        say(`   reads: ${alert.slice(0, 60)}`);
        await judge(alert, page);
        return;
      }
      await page.waitForTimeout(250);
    }
  }

  /** Reports a problem if the page says that nothing was charged, although something was. */
  async function judge(alert: string, page: Page) {
    if (!/nothing was charged/i.test(alert)) return;
    const { paidIds } = await readMoney();
    for (const id of paidIds) {
      if (!seen.has(id) && page.url().includes(await storeOf(id))) {
        problems.push(`Reads that nothing was charged, and has paid for ${id}`);
      }
    }
  }

  async function pay(
    page: Page,
    way = oneOf(person, [payWithCard, payWithCard, payWithWallet, payWithPaypal]),
  ) {
    const retry = page.getByRole("button", { name: "Try again" });
    if (await retry.isVisible()) await attempt(person, () => retry.click(SHORT));
    if (!page.url().includes("/book?")) await openCheckout(page);
    await attempt(person, () => page.getByRole("radio").or(payButton(page)).first().waitFor(LONG));
    const credits = page.getByRole("switch");
    if (chance(person, 50) && (await credits.isVisible())) {
      say("   switches credits on or off");
      await attempt(person, () => credits.click(SHORT));
    }
    const confirm = page.getByRole("button", { name: "Confirm Booking" });
    if (await appears(confirm, { timeout: 500 })) way = () => press(page, confirm, "credits");
    if (!(await attempt(person, () => way(page)))) return false;
    // If the reply to an earlier registration got lost, the account exists already.
    const isTaken = page.getByText(/already an account with that email|account has just been made/);
    if (!(await appears(isTaken, { timeout: 1000 }))) return true;
    return attempt(person, async () => {
      await signIn(page);
      await way(page);
    });
  }

  return {
    steps: [
      {
        name: "wants to pay",
        weight: 60,
        async take() {
          await look();
          if (isUnsure) await lookIntoMail();
          if (isContent()) {
            if (!chance(person, 40)) return;
            say("   wants another booking");
            wishes++;
            await openCheckout(front());
          } else if (isUnsure) {
            say("   waits for eleven minutes");
            await sandbox.control({ advanceMinutes: 11 });
            await lookIntoMail();
            if (isContent()) return;
            isUnsure = false;
          }
          if (await pay(front())) await watch(person.random.integer(12));
        },
      },
      {
        name: "prefers another store",
        weight: 12,
        async take() {
          await look();
          if (isContent()) return;
          store = oneOf(person, stores);
          await openCheckout(front());
        },
      },
      {
        name: "redeems a gift code",
        weight: 8,
        async take() {
          await attempt(person, async () => {
            await visit(front(), "/en/s/settings/redeem-coupon", LONG);
            await front().getByLabel("Type your coupon").fill("credit20", SHORT);
            await front().getByRole("button", { name: "Redeem Coupon", exact: true }).click(SHORT);
          });
        },
      },
      {
        name: "signs out",
        weight: 6,
        async take() {
          // Don't sign out before the booking is there: the next person would get to finish it.
          if (!isContent()) return;
          await attempt(person, async () => {
            await visit(front(), "/en/s/settings", LONG);
            const button = front().getByRole("button", { name: "Sign out", exact: true });
            if (!(await appears(button, SHORT))) return;
            hasSignedOut = true;
            await button.click(SHORT);
          });
        },
      },
      badBackend(12, [
        { keepProcessing: true },
        { keepProcessing: false },
        { processingReads: 4 },
        { keepUnpaidBooking: true },
        { declineNextCard: "insufficient_funds" },
        { failNextBooking: "The store has no room" },
      ]),
    ],

    async check() {
      await look();
      const { charges, paidIds } = await readMoney();
      for (const { at, amount, reservationId } of charges.slice(told)) {
        say(`   was charged ${amount / 100} for ${reservationId} at ${at.slice(14, 19)}`);
      }
      told = charges.length;
      if (paidIds.length > wishes) {
        problems.push(`Pays for ${paidIds.length} bookings and wanted ${wishes}`);
      }
      for (const { reservationId, amount } of charges) {
        const storeId = await storeOf(reservationId);
        if (!presses.some((press) => press.storeId === storeId && press.amount === amount)) {
          problems.push(`Is charged ${amount / 100} at ${storeId}, which no button said`);
        }
      }
      return problems;
    },

    async settle() {
      await sandbox.control({
        keepProcessing: false,
        keepUnpaidBooking: false,
        processingReads: 0,
        declineNextCard: null,
        failNextBooking: null,
      });
      for (let tries = 0; tries < 4 && !isContent(); tries++) {
        await look();
        await lookIntoMail();
        if (isContent()) break;
        await openCheckout(front());
        await pay(front(), (page) => payWithCard(page, CARDS[0]));
        await watch(30);
        if (!isContent()) await sandbox.control({ advanceMinutes: 11 });
      }
      return isContent() ? findAgain() : ["Never gets the booking"];
    },
  };

  /** Looks for each paid booking in the list or, if a guest never got the reply, in the mail. */
  async function findAgain() {
    const { paidIds } = await readMoney();
    const mails = await sandbox.outbox();
    // Signing out has hidden the account's bookings. Sign in, unless a later booking did.
    if (hasSignedOut) {
      await visit(front(), "/en/s/settings", LONG);
      const button = front().getByRole("button", { name: "Sign out", exact: true });
      if (!(await appears(button, SHORT))) {
        await attempt(person, () => signInOnPage(front(), sandbox, EMAIL));
      }
    }
    await visit(front(), "/en/s/reservations", LONG);
    // If a guest has booked with PayPal's address, the booking is in no account, only in the mail.
    const own = [...seen].filter(
      (id) => !mails.some(({ to, link }) => to !== EMAIL && link?.includes(id)),
    );
    const rows = front().getByRole("button", { name: /Drop-off/ });
    await attempt(person, () => rows.nth(Math.max(0, own.length - 1)).waitFor(LONG));
    const listed = await rows.count();
    if (listed < own.length) return [`Finds ${listed} of ${own.length} bookings`];
    return paidIds
      .filter((id) => !seen.has(id) && !mails.some(({ link }) => link?.includes(id)))
      .map((id) => `${id} is paid and lost`);
  }
}
