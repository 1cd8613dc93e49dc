import type { Backend, LedgerEntry, Reservation } from "./types";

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

/** Gives money back the way it came. */
export function refundMoney(
  backend: Backend,
  reservation: Reservation,
  amount: number,
  purpose: LedgerEntry["purpose"],
): void {
  let left = amount;
  for (const payment of reservation.payments) {
    const isCard = payment.paymentProvider === "stripe";
    if (!isCard && payment.paymentProvider !== "braintree") continue;
    const part = Math.min(left, payment.amount);
    if (part <= 0) continue;
    payment.amount -= part;
    left -= part;
    record(backend, reservation, {
      kind: "refund",
      purpose,
      amount: part,
      method: isCard ? "card" : "paypal",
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
