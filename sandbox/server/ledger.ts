import type { Backend, LedgerEntry, Payment, Reservation } from "./types";

/**
 * How each provider takes money. Credits and payments at the store aren't listed, as no money moves
 * here.
 */
const METHODS: Partial<Record<Payment["paymentProvider"], LedgerEntry["method"]>> = {
  stripe: "card",
  braintree: "paypal",
};

export const methodOf = ({ paymentProvider }: Payment) => METHODS[paymentProvider];

/** What was paid in money, without what was refunded. */
export const moneyPaid = ({ payments }: Reservation) =>
  payments.filter(methodOf).reduce((sum, { amount }) => sum + amount, 0);

export function charge(
  backend: Backend,
  reservation: Reservation,
  given: Pick<LedgerEntry, "amount" | "method" | "purpose"> & { last4?: string | null },
): void {
  const isPaid = backend.ledger.some(
    ({ kind, purpose, reservationId }) =>
      kind === "charge" && purpose === "booking" && reservationId === reservation.id,
  );
  if (given.purpose === "booking" && isPaid)
    throw new Error(`Reservation ${reservation.id} is paid already.`);
  record(backend, reservation, { kind: "charge", last4: null, ...given });
}

/** Refunds money in the way that it was paid. */
export function refundMoney(
  backend: Backend,
  reservation: Reservation,
  amount: number,
  purpose: LedgerEntry["purpose"],
): void {
  let left = amount;
  for (const payment of reservation.payments) {
    const method = methodOf(payment);
    if (!method) continue;
    const part = Math.min(left, payment.amount);
    if (part <= 0) continue;
    payment.amount -= part;
    left -= part;
    record(backend, reservation, {
      kind: "refund",
      purpose,
      amount: part,
      method,
      last4: payment.card?.last4 ?? null,
    });
  }
}

function record(
  backend: Backend,
  { id, accountId, currency }: Reservation,
  entry: Pick<LedgerEntry, "amount" | "kind" | "last4" | "method" | "purpose">,
): void {
  backend.ledger.push({
    id: `entry_${backend.random.text(12)}`,
    at: backend.clock.date().toISOString(),
    reservationId: id,
    accountId,
    currency,
    ...entry,
  });
}
