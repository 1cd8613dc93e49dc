/*
 * Plays a queue of customers at one shared tablet and collects contradictions between what they
 * read, paid and were told. A step picks or creates a customer, then `stay` looks again and again
 * for the first screen that is visible and lets its handler act. The handlers keep the agreed
 * prices and the bookings seen on the customer, and put contradictions into the shared `problems`
 * set, which `check` hands out. After a visit, the tablet must be back in the state recorded
 * before the first customer.
 */
import type { Locator } from "@playwright/test";

import { button } from "../button";
import { readAmount } from "../checkoutPage";
import { readTablet } from "../kioskGuests";
import { bindTablet } from "../kioskTablet";
import { createCustomer, type Customer, findBookings, isContent } from "./customer";
import { attempt, chance, type Habits, oneOf, type Person, tap, visit } from "./person";
import { badBackend, badNetwork } from "./trouble";

const SHORT = { timeout: 5000 };
const PAYS = "Hold a card to it";
/**
 * `oneOf` draws evenly, so the repeats are weights: three of the six entries pay, and the other
 * three share the rest.
 */
const AT_READER = [PAYS, PAYS, PAYS, "Hold a card that is refused", "Press its cancel key", "Back"];
const PLACING = ["PlaceGuestReservationIntent", "GetReservation", "GeneratePriceQuote"];
const PAYING = ["cancel-payment", "confirm-payment", "retrieve-payment"];

/** One customer after the other at a store's tablet that nobody looks after. */
export async function kiosk(person: Person): Promise<Habits> {
  const { sandbox, say } = person;
  const page = person.tabs[0]!;
  const press = (target: Locator) => tap(person, target);
  const customers: Customer[] = [];
  const bookingsOf = (customer: Customer) => findBookings(sandbox, customer);
  const problems = new Set<string>();
  const network = badNetwork([...PLACING, ...PAYING]);
  await bindTablet(person.browser);
  await visit(page, "/en/kiosk", { timeout: 60_000 });
  await page.clock.install();
  // `leave` compares with this, so it must be taken before the first customer touches the tablet.
  const untouched = await look();

  /** What the next customer could find. Leaves out times and the reader's state. */
  async function look() {
    return JSON.stringify(await readTablet(page)).replace(
      // After a restart, the tablet remembers when a booking was interrupted and which payment was
      // open. It only stores a hash of whose they are.
      /Card reader: [^\\]*|\d{13}|bookingSince[^,}]*|,\\"kiosk_(payment\\":\\"\w+|guests\\":\\".*?\])\\"/g,
      "",
    );
  }

  // The back end and the page have separate clocks. Both must move by the same amount, or a
  // deadline could be over for one and not for the other.
  async function pass(minutes: number) {
    await sandbox.control({ advanceMinutes: minutes });
    await page.clock.fastForward(minutes * 60_000);
  }

  // Marks at most one booking as seen, and only if a confirmation mail names it. The result is
  // truthy if there was news, which callers use as a yes or no.
  async function learn(customer: Customer, source: string) {
    const news = (await bookingsOf(customer)).find(({ isNew, isTold }) => isNew && isTold);
    say(`   ${source}: ${news ? `${news.id} is booked` : "nothing"}`);
    return news && customer.seen.add(news.id);
  }

  // Without a mail, eleven minutes pass before the second look. Whoever still finds nothing then
  // is no longer unsure and books again.
  async function makeSure(customer: Customer) {
    customer.isUnsure = false;
    if (await learn(customer, "looks into the mail")) return;
    await pass(11);
    await learn(customer, "looks again after eleven minutes");
  }

  async function readFailure(customer: Customer) {
    const text = await page.getByText("An error occurred").locator("..").innerText(SHORT);
    say(`   reads: ${text.split("\n")[1]}`);
    // Counts only money for bookings the customer hasn't seen yet, net of refunds. An earlier
    // booking that they know about doesn't make the message wrong.
    const hasPaid = (await bookingsOf(customer)).some(({ isNew, paid }) => isNew && paid > 0);
    if (hasPaid && /nothing was charged/i.test(text)) problems.add(`Has paid, and reads: ${text}`);
    customer.isUnsure = false;
    if (text.includes("look for a confirmation")) await makeSure(customer);
    else await press(button(page, "Back to booking"));
  }

  async function useReader(customer: Customer) {
    const text = await page.getByTestId("card-reader").innerText(SHORT);
    const amount = readAmount(/€\S+/.exec(text)?.[0] ?? "");
    // The last price seen next to "Continue" must be the one the reader asks for. Amounts are in
    // cents, hence the division for the text.
    if (amount !== customer.agreed.at(-1)) problems.add(`The reader asks for ${amount / 100}`);
    const choice = oneOf(person, AT_READER);
    say(`   is asked for ${amount / 100}: ${choice}`);
    // Set before the press, so that a press that fails halfway still leaves the customer in doubt.
    customer.isUnsure = choice === PAYS;
    await press(button(page, choice));
  }

  async function readConfirmation(customer: Customer) {
    if (await learn(customer, "reads that it is confirmed")) return;
    problems.add("Sees a booking that isn't there");
  }

  async function completeBooking({ email }: Customer) {
    const field = page.getByPlaceholder("Enter your email");
    const found = await field.inputValue(SHORT);
    // An empty field or the customer's own address is fine. Any other address was left behind by
    // somebody else.
    if (found && found !== email) problems.add(`${email} finds ${found} in the form`);
    await field.fill(email, SHORT);
    await page.getByPlaceholder("Tell us your name").fill("Kim Lee", SHORT);
    say("   completes the booking");
    await press(button(page, "Complete Booking"));
  }

  async function goOn({ agreed }: Customer) {
    const more = page.getByRole("radio").or(page.getByTestId("number-selector-increment"));
    const choices = await more.all();
    // A store may take neither cards nor cash just now.
    const mayGoOn = await button(page, "Continue").isEnabled();
    // Picks something if "Continue" is disabled, and otherwise in 30 of 100 cases, so that
    // customers also change choices that were already valid.
    if (choices[0] && !(mayGoOn && chance(person, 70))) await oneOf(person, choices).click(SHORT);
    // A trial click waits until the button could be pressed but doesn't press it. The total is
    // read after that, and before the real click leaves the screen.
    await button(page, "Continue").click({ ...SHORT, trial: true });
    const total = page.getByText("Total", { exact: true }).locator("..");
    if (await total.isVisible()) agreed.push(readAmount(await total.innerText(SHORT)));
    await button(page, "Continue").click(SHORT);
  }

  const start = button(page, "Start booking");
  const walkIn = page.getByText("I’m not a guest");
  const confirmed = page.getByText("Booking confirmed!");
  /** What customers do on each screen. Those that cover others come first. */
  const screens: [sign: Locator, answer: (customer: Customer) => Promise<unknown>][] = [
    [button(page, "Cancel booking"), () => press(button(page, "Cancel booking"))],
    [button(page, "Back to booking"), readFailure],
    [button(page, PAYS), useReader],
    [confirmed, readConfirmation],
    [button(page, "Complete Booking"), completeBooking],
    [button(page, "Continue"), goOn],
    [walkIn, () => walkIn.click(SHORT)],
    [start, () => press(start)],
  ];

  async function stray(customer: Customer) {
    const whim = oneOf(person, ["Back", "Back", "Home", "the tablet restarts"]);
    say(`   ${whim}`);
    if (whim === "Back" || whim === "Home") return press(button(page, whim));
    await page.reload({ timeout: 60_000 });
  }

  /** Stays until the customer has the booking, or no more patience. */
  async function stay(customer: Customer, patience: number) {
    say(`   ${customer.email}`);
    if (customer.isUnsure) await makeSure(customer);
    for (let moves = 0; moves < patience && !isContent(customer); moves++) {
      // Several signs can be visible at once, and `indexOf` takes the first, so the order of
      // `screens` decides. If none is visible, it gives -1, no screen is found, and the customer
      // waits a second.
      const isShown = await Promise.all(screens.map(([sign]) => sign.first().isVisible()));
      const answer = screens[isShown.indexOf(true)]?.[1] ?? (() => page.waitForTimeout(1000));
      await attempt(person, () => (chance(person, 7) ? stray(customer) : answer(customer)));
    }
    const mayBeBooked = await confirmed.or(page.getByText("Processing")).isVisible();
    // A customer who leaves during processing or at a confirmation may have a booking without
    // knowing it. The next visit then starts with the mail, which avoids booking twice for one
    // wish.
    customer.isUnsure = !isContent(customer) && (customer.isUnsure || mayBeBooked);
    await leave();
  }

  /** Some customers end their visit, others just go. The next one must find the start screen. */
  async function leave() {
    const home = button(page, "Back to home");
    if (chance(person, 50) && (await home.isVisible())) await attempt(person, () => press(home));
    for (let tries = 0; !(await start.isVisible()); tries++) {
      // Each try lets up to 2.1 minutes pass on both clocks, so the tablet gets about 84 minutes
      // to return by itself before this counts as a problem.
      if (tries === 40) return problems.add("Nobody can use the tablet any more");
      await page.waitForTimeout(1000);
      if (!(await start.isVisible())) await pass(2.1);
    }
    const found = await look();
    if (found !== untouched) problems.add(`The next one finds ${found}, not ${untouched}`);
  }

  return {
    steps: [
      {
        name: "a customer comes",
        weight: 60,
        async take() {
          const known = chance(person, 30) ? customers.at(-1) : undefined;
          const customer = known ?? createCustomer(`guest${customers.length + 1}@example.com`);
          if (!known) customers.push(customer);
          // Only somebody who has what they wanted wishes for one more. A customer who left
          // without a booking comes back for the same wish.
          if (isContent(customer)) customer.wishes++;
          if (chance(person, 50)) await network.take(person);
          await stay(customer, 8 + person.random.integer(12));
        },
      },
      badBackend(40, [
        { keepProcessing: true },
        { keepRefusedOpen: true },
        { keepRefusedOpen: false },
        { declineNextCard: "insufficient_funds" },
        { failNextBooking: "The store has no room" },
        { loseReaderAnswer: true },
        { reader: "away" },
        { reader: "there", keepProcessing: false },
      ]),
    ],

    async check() {
      for (const customer of customers) {
        const paid = (await bookingsOf(customer)).flatMap((each) => each.paid || []);
        const { email, wishes, agreed } = customer;
        // With one wish, two paid bookings are one too many, even at the right price. Bookings
        // with nothing paid, or with all of it refunded, were dropped above and don't count.
        const isFine = paid.length <= wishes && paid.every((amount) => agreed.includes(amount));
        if (!isFine) problems.add(`${email} pays ${paid} for ${wishes}, agreed to ${agreed}`);
      }
      return [...problems];
    },

    /** Expects that the last customer can book, and that everybody who has paid was told. */
    async settle() {
      await sandbox.control({ clearMishaps: true, keepProcessing: false, reader: "there" });
      await sandbox.control({ declineNextCard: null, failNextBooking: null, advanceMinutes: 1 });
      const last = customers.at(-1);
      // Up to four visits, because a customer may still stray from the path or run out of moves in
      // one of them.
      for (let tries = 0; last && !isContent(last) && tries < 4; tries++) await stay(last, 40);
      if (last && !isContent(last)) return [`${last.email} never gets the booking`];
      const bookings = (await Promise.all(customers.map(bookingsOf))).flat();
      const isLost = bookings.some(({ paid, isTold }) => paid > 0 && !isTold);
      return isLost ? ["Somebody has paid and was never told"] : [];
    },
  };
}
