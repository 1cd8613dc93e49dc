import type { World } from "../world";
import type { Clock } from "./clock";
import { addDemoAccount } from "./demoAccount";
import { createRandom } from "./random";
import { goOn } from "./reservations";
import type { Backend, Switches } from "./types";

export type BackendOptions = {
  world: World;
  clock: Clock;
  seed?: number;
  /** Where the app runs: links in mails lead there. */
  appUrl?: string;
  /** Adds the demo account and its bookings. Without it, the back end starts empty, and faster. */
  demo?: boolean;
};

const SWITCHES: Readonly<Switches> = {
  keepProcessing: false,
  processingReads: 0,
  confirmAfterMs: 1000,
  declineNextCard: null,
  keepRefusedOpen: false,
  keepUnpaidBooking: false,
  declineNextPaypal: null,
  failNextBooking: null,
  slowQuotesMs: 0,
  tokenLifetimeSeconds: 3600,
  reader: "there",
  readerBattery: 80,
  lockerDoors: "open",
  loseReaderAnswer: false,
  shopAnswers: "soon",
  loseChatAnswer: false,
};

export function createBackend(options: BackendOptions): Backend {
  const { world, clock, appUrl = "http://localhost:8081" } = options;
  const backend: Backend = {
    world,
    clock,
    appUrl,
    onChange: () => {},
    onChat: () => {},
    ...emptyState(options),
  };
  if (options.demo) addDemoAccount(backend);
  return backend;
}

/**
 * Resets all data, and sets the clock if a time is given. Those who listen to changes still hear
 * them.
 */
export function resetBackend(backend: Backend, options: BackendOptions, instant?: number): void {
  backend.clock.reset();
  if (instant !== undefined) backend.clock.set(instant);
  Object.assign(backend, emptyState(options));
  if (options.demo) addDemoAccount(backend);
}

function emptyState({ seed = 1, clock }: BackendOptions) {
  return {
    // The time makes each run's ids different from those of earlier runs.
    random: createRandom(seed + clock.now()),
    switches: { ...SWITCHES },
    accounts: new Map(),
    codes: new Map(),
    codesSent: 0,
    tokenGeneration: { access: 0, refresh: 0 },
    usedRefreshTokens: new Map<string, number>(),
    paypalNonces: new Map(),
    reservations: new Map(),
    intents: new Map(),
    ledger: [],
    outbox: [],
    newsletter: new Set<string>(),
    conversations: [],
    chats: new Map(),
    received: [],
    files: new Map(),
    bagPictures: [],
  };
}

export function setSwitches(backend: Backend, changes: Partial<Switches>): void {
  Object.assign(backend.switches, changes);
  // Bookings that were held back go on as soon as no switch holds them.
  for (const reservation of backend.reservations.values()) goOn(backend, reservation);
}
