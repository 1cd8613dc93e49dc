import {
  cancelReservation,
  editReservation,
  moveReservation,
  reconcile,
  refundFor,
} from "../changes";
import { toReservationRecord } from "../records";
import { changeableReservation } from "../reservations";
import type { RefundPolicy } from "../types";
import type { QuoteArgs } from "./bookings";
import type { Resolvers } from "./context";

export const queries: Resolvers = {
  generateReconciledStoragePriceQuote: (
    args: QuoteArgs & { reservationId: string },
    { backend, caller },
  ) =>
    reconcile(backend, caller, changeableReservation(backend, caller, args.reservationId), {
      ...args,
      checkIn: args.checkInDateNaive,
      checkOut: args.checkOutDateNaive,
    }),
  refundBreakdown: ({ id, reason, preferredPolicy }, { backend, caller }) =>
    refundFor(backend, changeableReservation(backend, caller, id), reason, preferredPolicy),
};

export const mutations: Resolvers = {
  editReservation: ({ input }, { backend, caller }) => {
    const reservation = changeableReservation(backend, caller, input.reservationId);
    editReservation(backend, caller, reservation, {
      checkIn: input.checkInDate,
      checkOut: input.checkOutDate,
      products: input.products,
      useCredits: true,
    });
    return { reservation: toReservationRecord(backend, reservation), nonce: reservation.nonce };
  },
  cancelReservation: ({ input }, { backend, caller }) => {
    const reservation = changeableReservation(backend, caller, input.reservationId);
    const policy = input.preferredPolicy as RefundPolicy | null | undefined;
    cancelReservation(backend, reservation, input.reason ?? "OTHER", policy);
    return { data: toReservationRecord(backend, reservation) };
  },
  moveReservationToAnotherStore: ({ input }, { backend, caller }) => {
    const old = changeableReservation(backend, caller, input.reservationId);
    const reason = input.reason ?? "OTHER";
    const moved = moveReservation(backend, caller, old, input.newStoreId, reason);
    return { reservation: toReservationRecord(backend, moved), nonce: moved.nonce };
  },
};
