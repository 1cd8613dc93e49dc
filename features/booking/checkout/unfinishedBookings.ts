/** A booking that was begun here. Until the customer has seen its end, it may need following up. */
export interface UnfinishedBooking {
  /** The order with its price, to know it again. */
  order: string;
  startedAt: number;
  storeId: string;
  /** The signed-in customer's id; absent for a guest. */
  userId?: string;
  /** Placing it is all it takes: no card is left to confirm. */
  settlesItself: boolean;
  /** The payment was begun, so money may have been taken. */
  isPaying?: boolean;
  /** Absent as long as the reply to the placing hasn't come. */
  reservation?: { id: string; secret?: string | null; nonce?: string | null };
  /** Confirmed before the customer's eyes; kept to tell it from another booking of the same stay. */
  isSeen?: boolean;
}

export const mayBePaid = ({ settlesItself, isPaying }: UnfinishedBooking) =>
  settlesItself || Boolean(isPaying);

/** After that, a press on a pay button means another booking. */
const MEMORY_MS = 60 * 60_000;

interface Options {
  read: () => Promise<string | null>;
  write: (text: string) => Promise<void>;
  now: () => number;
  report: (error: unknown) => void;
}

/** Outlives the app's end: who opens it again must not pay a second time. */
export function createUnfinishedBookings({ read, write, now, report }: Options) {
  let loading: Promise<void> | undefined;
  let bookings: UnfinishedBooking[] = [];

  const load = () =>
    (loading ??= read()
      .then((text) => {
        const kept: unknown = JSON.parse(text ?? "[]");
        if (Array.isArray(kept)) bookings = kept;
      })
      .catch(report));

  async function change(next: (current: UnfinishedBooking[]) => UnfinishedBooking[]) {
    await load();
    bookings = next(bookings);
    // Without the device's help the memory lasts as long as the app runs.
    await write(JSON.stringify(bookings)).catch(report);
  }

  return {
    async list() {
      await load();
      return bookings.filter(({ startedAt }) => now() - startedAt < MEMORY_MS);
    },
    keep: (booking: UnfinishedBooking) =>
      change((current) => [...current.filter((other) => !isSame(other, booking)), booking]),
    forget: (booking: UnfinishedBooking) =>
      change((current) => current.filter((other) => !isSame(other, booking))),
  };
}

export type UnfinishedBookings = ReturnType<typeof createUnfinishedBookings>;

const isSame = (a: UnfinishedBooking, b: UnfinishedBooking) =>
  a.startedAt === b.startedAt && a.order === b.order;
