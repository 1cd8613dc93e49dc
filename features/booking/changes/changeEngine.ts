import type { GetReservationQuery } from "@/api/generated/types";

import { isRefusal } from "../purchase/bookingErrors";
import { REQUEST_MS } from "../purchase/bookingRun";
import { isEqual } from "../purchase/order";
import type { SentChanges } from "./sentChanges";

type Reservation = NonNullable<GetReservationQuery["reservation"]>;

/** One press on a button that changes a booking. */
export interface Change<Terms, Answer> {
  reservationId: string;
  /** Equal names: the same wish for a booking, for which a second press changes nothing. */
  name: string;
  /** What it costs or gives back, as the customer has read it. */
  shown?: Terms;
  /** The same for this moment, from no cache. */
  askTerms?: () => Promise<Terms>;
  send: () => Promise<Answer>;
  /** Whether the booking looks as if a request without an answer had arrived. */
  isDone: (reservation: Reservation) => boolean;
  /** For a request whose answer alone tells what the customer needs: it may be sent again. */
  isRepeatable?: boolean;
}

export type Outcome<Terms, Answer> =
  /** Without an answer where it was lost and the booking told. */
  | { kind: "done"; answer?: Answer; reservation?: Reservation }
  /** Other terms than shown: nothing was sent. */
  | { kind: "changed"; terms: Terms }
  | { kind: "refused"; error: unknown }
  /** Nothing was sent: the terms or the network can't be had. */
  | { kind: "unreachable"; error: unknown }
  /** No answer, and the booking is as before. */
  | { kind: "unknown"; error: unknown };

interface Environment {
  readReservation: (id: string) => Promise<Reservation | null | undefined>;
  /** Lists and profiles that hold the booking ask anew. */
  reload: () => Promise<unknown>;
  sent: SentChanges;
  sleep: (ms: number) => Promise<void>;
  now: () => number;
}

const READS = 3;
const PAUSE_MS = 1500;
const LOOK_MS = 1000;

/**
 * Changes bookings, one change at a time. Nothing is sent on other terms than the customer has
 * seen, nothing twice, and no answer is neither success nor failure: the booking itself tells.
 */
export function createChangeEngine({ readReservation, reload, sent, sleep, now }: Environment) {
  const underWay = new Map<string, Promise<unknown>>();
  let queue: Promise<unknown> = Promise.resolve();

  function change<Terms, Answer>(wish: Change<Terms, Answer>): Promise<Outcome<Terms, Answer>> {
    const key = JSON.stringify([wish.reservationId, wish.name]);
    const same = underWay.get(key);
    if (same) return same as Promise<Outcome<Terms, Answer>>;
    const result = queue.then(() => run(wish)).finally(() => underWay.delete(key));
    underWay.set(key, result);
    queue = result.catch(() => {});
    return result;
  }

  async function run<Terms, Answer>(wish: Change<Terms, Answer>): Promise<Outcome<Terms, Answer>> {
    const { reservationId, name, shown, askTerms, send, isDone, isRepeatable } = wish;
    // Sent now, this one could arrive first and be undone by the other.
    while (await isOtherOnItsWay(reservationId, name)) await sleep(LOOK_MS);
    const before = await sent.find(reservationId);
    if (before?.name === name && !isRepeatable) {
      // Arrived after all, it has changed the terms: they are no news for who pressed again.
      const reservation = await look(1);
      if (reservation) return finish({ kind: "done", reservation });
    }

    if (askTerms) {
      try {
        const terms = await askTerms();
        if (!isEqual(terms, shown)) {
          // So may the booking be.
          void reload().catch(() => {});
          return { kind: "changed", terms };
        }
      } catch (error) {
        return { kind: isRefusal(error) ? "refused" : "unreachable", error };
      }
    }

    return finish(await deliver());

    async function finish(outcome: Outcome<Terms, Answer>) {
      if (outcome.kind !== "unknown") await sent.drop(reservationId);
      await reload().catch(() => {});
      return outcome;
    }

    async function deliver(): Promise<Outcome<Terms, Answer>> {
      await sent.keep(reservationId, name);
      try {
        return { kind: "done", answer: await send() };
      } catch (error) {
        if (isRefusal(error)) return { kind: "refused", error };
        await sent.keep(reservationId, name);
        const reservation = await look();
        if (!reservation) return { kind: "unknown", error };
        if (!isRepeatable) return { kind: "done", reservation };
      }
      try {
        return { kind: "done", answer: await send() };
      } catch (error) {
        return { kind: isRefusal(error) ? "refused" : "unknown", error };
      }
    }

    /** The booking, once it shows the change. */
    async function look(most = READS) {
      for (let reads = 1; reads <= most; reads++) {
        const reservation = await readReservation(reservationId).catch(() => undefined);
        if (reservation && isDone(reservation)) return reservation;
        if (reads < most) await sleep(PAUSE_MS);
      }
      return undefined;
    }
  }

  /** Of this page, of one that was closed, or of another tab. */
  async function isOtherOnItsWay(reservationId: string, name: string) {
    const other = await sent.find(reservationId);
    return other !== undefined && other.name !== name && now() - other.at < REQUEST_MS;
  }

  return { change };
}
