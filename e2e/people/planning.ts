/*
 * Sends a customer to the checkout by one of several ways, lets time pass, and compares the dates,
 * store, bags and amount read before paying with the booking that results. `come` starts a visit
 * and `look` remembers the first stay that is read on it; `pay` reads the stay again, has `judge`
 * compare the two, and then looks up the new booking and its charges. Steps run in any order, so
 * paying may happen long after arriving, or on a page without a checkout. Contradictions gather in
 * `problems`, while actions that merely fail are logged.
 */
import { DateTime } from "luxon";

import { createWorld } from "../../sandbox/world";
import { askSandbox } from "../askSandbox";
import { enterCard, payButton, readAmount } from "../checkoutPage";
import { attempt, chance, type Habits, letPass, oneOf, type Person, visit } from "./person";

const SHORT = { timeout: 5000 };
const LONG = { timeout: 15_000 };
const SURE = { timeout: 60_000 };
const ZONE = "Europe/London";
const LINK_TIME = "yyyy-MM-dd'T'HHmm";

/**
 * The ids of these stores go into page addresses, so this world must contain the same stores as
 * the one behind the pages.
 */
const shops = createWorld({ seed: 1 }).stores.filter(
  ({ city, listing, type, products }) =>
    city.timezone === ZONE && listing === "active" && type !== "Locker" && products.length > 1,
);

const hotel = shops.find(({ partnershipInfo }) => partnershipInfo)!;

const CARD = "4242 4242 4242 4242";
const CARD_WHOSE_BANK_ASKS = "4000 0025 0000 3155";

/** In minutes. */
const WAITS = [10, 31, 65, 200, 12 * 60];

/**
 * Both moments are in `ZONE`. `textOf` prints the local time of a moment, so a mix of zones would
 * make equal moments look different.
 */
interface Stay {
  checkIn: DateTime;
  checkOut: DateTime;
}

/**
 * Gives for example "14T17:30 – 15T09:00". Stays are compared by this text, so seconds don't
 * matter.
 */
const textOf = ({ checkIn, checkOut }: Stay) =>
  [checkIn, checkOut].map((moment) => moment.toFormat("dd'T'HH:mm")).join(" – ");

/** "Today, 10:30 AM – 5:00 PM", "Jun 14, 5:30 PM – Jun 15, 9:00 AM" */
function readStay(text: string, now: DateTime): Stay | undefined {
  // A moment without a day takes the day of the one before it: in "Jun 14, 10:30 AM – 5:00 PM",
  // the second is on June 14 too. Without any day, both are on the day of `now`.
  const moments = [...text.matchAll(/(?:(Today|\w{3} \d+), )?(\d+:\d\d [AP]M)/g)];
  const [checkIn, checkOut] = moments.reduce<DateTime[]>((found, [, day, time = ""]) => {
    const date =
      day && day !== "Today"
        ? DateTime.fromFormat(`${day} ${now.year}`, "MMM d yyyy", { zone: ZONE })
        : (!day && found[0]) || now;
    // Only hour and minute are used from this parse. They are set on a date that is already in
    // `ZONE`, so the zone of the machine has no influence.
    const { hour, minute } = DateTime.fromFormat(time.replace(/\s/g, " "), "h:mm a");
    return [...found, date.startOf("day").set({ hour, minute })];
  }, []);
  // With fewer than two moments there is no stay, for example while the field still shows no
  // times.
  return checkIn && checkOut && { checkIn, checkOut };
}

/**
 * A customer who comes to the checkout in some way, reads the dates of the stay, waits, and pays.
 * The booking must have these dates, unless the page has said that they are over. Store, bags and
 * amount must be those that stood there before the press, however long the bank takes.
 */
export async function planning(person: Person): Promise<Habits> {
  const { sandbox, say } = person;
  const problems: string[] = [];
  /** The stay that the customer has read first on this visit. */
  let read: Stay | undefined;
  // True once a partner's link has named the times. Such a stay may neither shift nor be held to
  // the 24 hour limit.
  let hasChosen = false;
  const page = () => person.tabs[0]!;
  const button = (name: string | RegExp) =>
    page().getByRole("button", { name, exact: typeof name === "string" });

  const readClock = async () =>
    DateTime.fromISO((await sandbox.control({})).now, { zone: ZONE }) as DateTime;

  const wait = (minutes: number) => letPass(person, minutes);

  async function look() {
    const field = page()
      .getByTestId(/^(edit-dates|date-selector)$/)
      .last();
    if (!(await field.isVisible())) return undefined;
    // On the checkout, drop-off and pick-up are on separate lines.
    const text = (await field.innerText(SHORT)).replace(/\s+/g, " ");
    // Uses the sandbox's clock, which `wait` moves, because "Today" depends on it.
    const stay = readStay(text, await readClock());
    // Dates on the search page don't count as read; only those at a store bind the booking.
    const isStore = !page().url().includes("/s?") && !/\/s$/.test(new URL(page().url()).pathname);
    if (stay && !read && isStore) {
      say(`   reads ${textOf(stay)}`);
      read = stay;
    }
    return stay;
  }

  const bookHere = () => button("Book this store").last().click(LONG);

  async function come() {
    const { id } = oneOf(person, shops);
    read = undefined;
    hasChosen = false;
    const store = `/en/s/location/${id}`;
    const open = (path: string) => visit(page(), path, SURE);
    const ways: Record<string, () => Promise<unknown>> = {
      "the search": async () => {
        await open("/en/s");
        await button("Book this store").first().click(SURE);
      },
      "a store's page": async () => {
        await open(`${store}?bags=${1 + person.random.integer(4)}`);
        await button("Book this store").last().waitFor(LONG);
      },
      "a favourite": async () => {
        await open(store);
        const add = button(/(Add to|Remove from) favorite stores/).first();
        await add.waitFor(SURE);
        // The same button also removes a favourite, so it is pressed only if its label offers to
        // add.
        if ((await add.getAttribute("aria-label"))?.startsWith("Add")) await add.click(SHORT);
        await open("/en/s/settings/favorites");
        await page().getByTestId(`store-${id}`).click(SURE);
        await button("Book this store").last().waitFor(LONG);
      },
      "a store's sign": async () => {
        await open(`${store}/instant-book`);
        await button("Book now").click(SURE);
      },
      "a partner's link": async () => {
        // Starts one to four days ahead, ten hours after midnight, and lasts 4 to 33 hours.
        const from = (await readClock()).startOf("day").plus({
          days: 1 + person.random.integer(4),
          hours: 10,
        });
        const to = from.plus({ hours: 4 + person.random.integer(30) });
        const dates = `from=${from.toFormat(LINK_TIME)}&to=${to.toFormat(LINK_TIME)}`;
        await open(`/en/s/location/${hotel.id}/partnership-book?${dates}`);
        hasChosen = true;
        // The dates in the link are the promise here. Because `read` is now set, `look` won't
        // replace it with what the page shows.
        read = { checkIn: from, checkOut: to };
        say(`   is sent for ${textOf(read)}`);
        await button("Book now").click(SURE);
      },
    };
    const way = oneOf(person, Object.keys(ways));
    say(`   comes by ${way}`);
    await attempt(person, ways[way]!);
    await attempt(person, look);
  }

  function judge(stay: Stay, isTold: boolean) {
    if (!read || isTold || textOf(stay) === textOf(read)) return;
    // A suggested drop-off may move on within its day while the pick-up stays. Having read 10:30
    // to 17:00, a customer may pay for 11:00 to 17:00, but not for 11:00 to 17:30.
    const isSoon =
      !hasChosen && stay.checkIn.hasSame(read.checkIn, "day") && +stay.checkOut === +read.checkOut;
    if (!isSoon) problems.push(`Has read ${textOf(read)} and pays for ${textOf(stay)}`);
  }

  /** The bank asks before it lets the card be saved, and again before it pays. */
  async function answerBank() {
    const agree = button("Yes, it’s me");
    const confirmed = page().getByText("Booking confirmed!");
    // The second question can come right after the first. A card without questions leaves the loop
    // as soon as the booking is confirmed.
    for (const minutes of [oneOf(person, [0, 12, 31]), 5]) {
      await agree.or(confirmed).first().waitFor(SURE);
      if (await confirmed.isVisible()) return;
      await wait(minutes);
      await agree.click(SHORT);
      // Both questions have the same button. Without this pause, the next round could take the
      // first one for the second.
      await agree.waitFor({ state: "hidden", ...SHORT }).catch(() => {});
    }
  }

  async function pay() {
    // Matches a store's own page, but not addresses below it such as its sign's, which lead on by
    // another button.
    if (/location\/[\w-]+(\?|$)/.test(page().url())) await attempt(person, bookHere);
    const pays = payButton(page()).or(button("Confirm Booking")).first();
    if (!(await attempt(person, () => pays.or(page().getByRole("radio")).first().waitFor(LONG)))) {
      // The store is closed or full, and the page offers others.
      return;
    }
    // Taken before paying, since the new booking is recognised as the one whose id isn't in this
    // list.
    const { reservations: before } = await sandbox.control({});
    // A timeout in here is only logged. What counts as a problem is pushed explicitly.
    await attempt(person, async () => {
      // Until the price is there, the button names none, and a guest's form may still be missing.
      const total = page().getByText("Total", { exact: true }).last().locator("..");
      await total.filter({ hasText: /\d/ }).waitFor(LONG);
      const card = page().getByRole("radio", { name: /credit card/i });
      if (await card.isVisible()) await card.click(SHORT);
      const email = page().getByLabel("Email", { exact: true });
      if (await email.isVisible()) await email.fill(`kim${before.length}@example.com`);
      // The card form may be absent, and then the customer pays with what the page already offers.
      if (await page().getByLabel("Card number").isVisible()) {
        await enterCard(page(), chance(person, 50) ? CARD_WHOSE_BANK_ASKS : CARD);
      }
      await pays.waitFor(LONG);
      const stay = await look();
      if (!stay) return;
      judge(
        stay,
        await page()
          .getByText(/^Your drop-off time has passed/)
          .isVisible(),
      );
      if (!hasChosen && stay.checkOut.diff(stay.checkIn).as("hours") > 24) {
        problems.push(`Has named no times and pays for ${textOf(stay)}`);
      }
      // Read before the press, because these are the values that the customer agrees to, even if
      // the bank's questions take half an hour.
      const bags = parseInt(await page().getByTestId("edit-bags").last().innerText(SHORT));
      const amount = readAmount((await total.filter({ hasText: /\d/ }).textContent(LONG)) ?? "");
      const storeId = /location\/([\w-]+)/.exec(page().url())?.[1];
      say(`   pays ${amount / 100} for ${bags} bags at ${storeId}, ${textOf(stay)}`);
      await pays.click(SHORT);
      await answerBank();
      await page().getByText("Booking confirmed!").waitFor(SURE);
      const { reservations } = await sandbox.control({});
      const known = new Set(before.map(({ id }) => id));
      const id = reservations.find((each) => !known.has(each.id))?.id;
      const query = `{ reservation(id: "${id}") { checkInDate checkOutDate bags store { id } } }`;
      const { checkInDate, checkOutDate, ...found } = (await askSandbox(sandbox, query))
        .reservation;
      const charges = (await sandbox.ledger()).filter(({ reservationId }) => reservationId === id);
      const paid = charges.reduce((sum, charge) => sum + charge.amount, 0);
      // Store, bags and amount are compared as one text, so a single message shows both sides in
      // full.
      const [wanted, got] = [
        [storeId, bags, amount],
        [found.store.id, found.bags, paid],
      ].map((each) => each.join(", "));
      if (wanted !== got) problems.push(`Reads ${wanted} and gets ${got}`);
      const booked = {
        checkIn: DateTime.fromISO(checkInDate, { zone: ZONE }),
        checkOut: DateTime.fromISO(checkOutDate, { zone: ZONE }),
      };
      if (textOf(booked) !== textOf(stay)) {
        problems.push(`Pays for ${textOf(stay)} and gets ${textOf(booked)}`);
      }
    });
  }

  // Moves the start by 0 to 335 half hours, just under a week, so that stories begin at different
  // weekdays and times of day.
  await wait(30 * person.random.integer(7 * 48));
  return {
    steps: [
      { name: "looks for a place", weight: 10, take: come },
      { name: "takes a while", weight: 10, take: () => wait(oneOf(person, WAITS)) },
      { name: "pays", weight: 10, take: pay },
    ],
    check: async () => problems,
    // Returns nothing itself: `playPerson` asks `check` once more afterwards, and that reports
    // whatever this last purchase has added.
    async settle() {
      await come();
      await wait(oneOf(person, WAITS));
      await pay();
      return [];
    },
  };
}
