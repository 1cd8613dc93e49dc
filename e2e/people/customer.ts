import type { Sandbox } from "../../sandbox/testing";

/** Somebody who books without an account. Only the address tells them apart. */
export interface Customer {
  email: string;
  wishes: number;
  /** The ids of the bookings that they have been told about. */
  seen: Set<string>;
  /** The prices that they have agreed to. */
  agreed: number[];
  /** They left before the answer came, so they look for the mail before they book again. */
  isUnsure: boolean;
}

export const createCustomer = (email: string): Customer => ({
  email,
  wishes: 1,
  seen: new Set(),
  agreed: [],
  isUnsure: false,
});

export const isContent = ({ seen, wishes }: Customer) => seen.size >= wishes;

/** Lists their bookings, with what each has cost so far, and whether a mail has told them. */
export async function findBookings(sandbox: Sandbox, { email, seen }: Customer) {
  const { reservations } = await sandbox.control({});
  const [ledger, mails] = [await sandbox.ledger(), await sandbox.outbox()];
  const paidFor = (id: string) =>
    ledger
      .filter(({ reservationId }) => reservationId === id)
      .reduce((sum, { kind, amount }) => sum + (kind === "charge" ? amount : -amount), 0);
  const isTold = (id: string) =>
    mails.some(({ kind, link }) => kind === "confirmation" && link?.includes(id));
  return reservations
    .filter(({ customer }) => customer === email)
    .map(({ id }) => ({ id, paid: paidFor(id), isTold: isTold(id), isNew: !seen.has(id) }));
}
