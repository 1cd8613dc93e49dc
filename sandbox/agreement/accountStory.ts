import {
  canReplaceEmail,
  correctEmail,
  isMeantEmail,
  isSameEmail,
} from "@/features/customer/accountAddress";

import {
  findByEmail,
  register,
  sendEmailCode,
  signInByEmail,
  updateAccount,
} from "../server/accounts";
import { confirmSetup } from "../server/cards";
import { Refusal } from "../server/refusal";
import {
  confirmPayment,
  placeReservation,
  reservationsOf,
  resendConfirmation,
} from "../server/reservations";
import type { Account, Caller } from "../server/types";
import { createStory, world } from "./story";

const START = Date.parse("2027-03-02T09:00:00Z");
const MINUTE = 60_000;
const STAY = { checkIn: "2027-03-04T10:00", checkOut: "2027-03-04T18:00" };

const store = world.stores.find(({ id }) => id === "london-002")!;
store.capacity = 1000;

interface Person {
  name: string;
  email: string;
  card: string;
  /** Addresses that they have typed for their own. */
  typed: Set<string>;
}

const toPerson = (name: string, card: string): Person => ({
  name,
  email: `${name}@example.com`,
  card,
  typed: new Set(),
});

/** Swaps two letters before the @. Nobody has the address that comes out. */
const mistype = (email: string) => email.replace(/(.)(.)@/, "$2$1@");

/** A device, with the account that is signed in on it. */
interface Device {
  account: Account | null;
}

type Happening = "booked" | "companions" | "corrected" | "edited" | "refused" | "shared" | "tabs";

export interface AccountOutcome {
  log: string[];
  problems: string[];
  tally: Record<Happening, number>;
}

/** Some days of three friends, who book on their own phones and on one that they share. */
export async function playAccounts(seed: number): Promise<AccountOutcome> {
  const { backend, chance, clock, log, problems, random, say } = createStory(seed, START);
  const people = [
    toPerson("anna", "4242424242424242"),
    toPerson("boris", "5555555555554444"),
    toPerson("chloe", "378282246310005"),
  ];
  const phones = people.map((): Device => ({ account: null }));
  const shared: Device = { account: null };
  const tally = {
    booked: 0,
    companions: 0,
    corrected: 0,
    edited: 0,
    refused: 0,
    shared: 0,
    tabs: 0,
  };
  /** For each account, the person who has last typed its email address. */
  const makers = new Map<string, Person>();
  /** For each booking, the person who has paid it. */
  const payers = new Map<string, Person>();
  const invited = new Set<string>();

  const callerOf = ({ account }: Device): Caller => ({
    account,
    nonce: null,
    nonces: {},
    platform: "web",
    appName: null,
  });

  function signIn(device: Device, email: string) {
    sendEmailCode(backend, { email });
    const { code } = backend.outbox[0]!;
    signInByEmail(backend, { email, verificationCode: code });
    device.account = findByEmail(backend, email);
  }

  /** Does what a guest's press does first: makes an account for the address, or signs in to it. */
  function begin(person: Person, device: Device, email: string) {
    try {
      register(backend, { email, firstName: person.name });
      device.account = findByEmail(backend, email);
      makers.set(device.account!.id, person);
      person.typed.add(email);
    } catch (error) {
      if (!(error instanceof Refusal)) throw error;
      say("   reads that there is an account");
      if (email === person.email) signIn(device, email);
      else begin(person, device, person.email);
    }
  }

  /** The checkout shows a stranger's address. Some people type their own over it, if they can. */
  async function meetStranger(person: Person, device: Device) {
    const account = device.account!;
    say(`   finds ${account.email}`);
    const { email } = person;
    const isOffered = canReplaceEmail(account, reservationsOf(backend, account));
    if (isOffered && !findByEmail(backend, email) && chance(70)) {
      say("   types another address over it");
      await edit(person, account, email);
    } else device.account = null;
  }

  async function edit(person: Person, account: Account, email: string) {
    await correctEmail(account, email, {
      loadReservations: async () => reservationsOf(backend, account),
      removeCards: async () => void (account.cards = []),
      update: async () => updateAccount(backend, account, { email }),
    });
    tally.edited++;
    makers.set(account.id, person);
    person.typed.add(email);
  }

  async function book(person: Person, device: Device) {
    say(`${person.name} books on ${device === shared ? "the shared device" : "the own phone"}`);
    const isOwn = () => person.typed.has(device.account?.email ?? "");
    if (device.account && !isOwn()) await meetStranger(person, device);
    if (!device.account) {
      const { email } = person;
      const typed = chance(25) && !findByEmail(backend, email) ? mistype(email) : email;
      if (device === shared && chance(25)) {
        const friend = people[random.integer(people.length)]!;
        tally.tabs++;
        say(`   types ${typed}, and in another tab:`);
        if (friend !== person) await book(friend, device);
      }
      const session = device.account as Account | null;
      // If the other tab has signed in somebody else, the page asks whose booking this is.
      if (session && !isSameEmail(typed, session.email ?? "")) device.account = null;
      if (!device.account) begin(person, device, typed);
    }
    await pay(person, device);
  }

  async function pay(person: Person, device: Device) {
    const account = device.account!;
    const clientSecret = `seti_${backend.random.text(20)}`;
    backend.intents.set(clientSecret, { kind: "setup", accountId: account.id, status: "open" });
    if (!account.cards.some(({ last4 }) => person.card.endsWith(last4))) {
      confirmSetup(backend, { clientSecret, card: { number: person.card } });
    }
    const products = [{ type: "BAG_STANDARD" as const, quantity: 1 }];
    const request = { ...STAY, storeId: store.id, products };
    const placed = placeReservation(backend, callerOf(device), request);
    if (chance(40)) {
      tally.refused++;
      backend.switches.declineNextCard = "insufficient_funds";
    }
    const card = account.cards.find(({ last4 }) => person.card.endsWith(last4))!;
    const payment = { clientSecret: placed.stripeIntentSecret, paymentMethodId: card.id };
    const answer = confirmPayment(backend, payment);
    clock.advance(MINUTE);
    if ("error" in answer) {
      say("   the card is refused");
      const isMistyped = account.email !== person.email && !findByEmail(backend, person.email);
      if (isMistyped && canReplaceEmail(account, reservationsOf(backend, account))) {
        await edit(person, account, person.email);
      }
      return;
    }
    tally.booked++;
    payers.set(placed.reservation.id, person);
    say(`   is confirmed at ${placed.reservation.confirmationEmailSentTo}`);
    if (placed.reservation.confirmationEmailSentTo !== person.email) {
      await send(account, placed.reservation.id, person.email);
    } else if (chance(40)) {
      const companion = people[(people.indexOf(person) + 1) % people.length]!;
      tally.companions++;
      await send(account, placed.reservation.id, companion.email);
    }
  }

  /** Does the same as the button "Send to another email". */
  async function send(account: Account, id: string, email: string) {
    say(`   sends it to ${email}`);
    invited.add(`${id} ${email}`);
    resendConfirmation(backend, backend.reservations.get(id)!, email);
    if (!isMeantEmail(email, account) || findByEmail(backend, email)) return;
    tally.corrected++;
    updateAccount(backend, account, { email });
    makers.get(account.id)!.typed.add(email);
  }

  for (let step = 4 + random.integer(8); step > 0; step--) {
    const number = random.integer(people.length);
    const isShared = chance(60);
    if (isShared) tally.shared++;
    await book(people[number]!, isShared ? shared : phones[number]!);
  }

  for (const { id, email, cards } of backend.accounts.values()) {
    const maker = makers.get(id)!;
    if (!maker.typed.has(email ?? "")) problems.push(`${maker.name}'s account went to ${email}`);
    for (const { last4 } of cards)
      if (!maker.card.endsWith(last4)) problems.push(`${maker.name} has somebody's card ${last4}`);
  }
  for (const [id, payer] of payers) {
    const { accountId } = backend.reservations.get(id)!;
    if (makers.get(accountId) !== payer) problems.push(`${id} isn't in ${payer.name}'s account`);
    const mails = backend.outbox.filter(
      ({ kind, link }) => kind === "confirmation" && link?.includes(id),
    );
    if (!mails.some(({ to }) => to === payer.email))
      problems.push(`${payer.name} has no mail about ${id}`);
    for (const { to } of mails) {
      const isExpected = payer.typed.has(to) || invited.has(`${id} ${to}`);
      if (!isExpected) problems.push(`${to} reads about ${id}`);
    }
  }
  return { log, problems, tally };
}
