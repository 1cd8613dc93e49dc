import { quoteStay } from "../pricing";
import { toReservationRecord } from "../records";
import {
  changeableReservation,
  checkIn,
  checkOut,
  isOwner,
  mayChange,
  placeReservation,
  readReservation,
  resendConfirmation,
  type Placed,
  type PlaceRequest,
} from "../reservations";
import type { Backend, Item, ReservationSource } from "../types";
import { done, type Resolvers } from "./context";

export type QuoteArgs = {
  storeId: string;
  bags?: number;
  checkInDateNaive: string;
  checkOutDateNaive: string;
  couponCode?: string | null;
  useCredits?: boolean | null;
  waiveServiceFee?: boolean | null;
  reservationSource?: ReservationSource | null;
  products?: Item[] | null;
};

type Stay = Omit<PlaceRequest, "checkIn" | "checkOut"> & {
  checkInDate?: string | null;
  checkOutDate?: string | null;
  reservationSource?: ReservationSource | null;
};

const toPlaceRequest = ({ checkInDate, checkOutDate, reservationSource, ...rest }: Stay) => ({
  ...rest,
  checkIn: checkInDate,
  checkOut: checkOutDate,
  source: reservationSource,
});

const toPlaceResult = (backend: Backend, placed: Placed) => ({
  ...placed,
  reservation: toReservationRecord(backend, placed.reservation),
});

export const queries: Resolvers = {
  reservation: ({ id }, { backend, caller }) => {
    const reservation = readReservation(backend, id, caller);
    const record = toReservationRecord(backend, reservation);
    // A guest's booking belongs to the account whose proven address was typed. Tell only that
    // account.
    return isOwner(caller.account, reservation)
      ? { ...record, userId: reservation.accountId }
      : record;
  },
  reservations: ({ reservationIds }, { backend, caller }) =>
    (reservationIds as string[]).flatMap((id) => {
      const reservation = backend.reservations.get(id);
      return reservation && mayChange(caller, reservation)
        ? [toReservationRecord(backend, reservation)]
        : [];
    }),
  generateStoragePriceQuote: (args: QuoteArgs, { backend, caller }) =>
    quoteStay(backend, caller, {
      ...args,
      checkIn: args.checkInDateNaive,
      checkOut: args.checkOutDateNaive,
      source: args.reservationSource,
    }),
};

export const mutations: Resolvers = {
  placeReservationIntent: ({ input }, { backend, caller }) =>
    toPlaceResult(backend, placeReservation(backend, caller, toPlaceRequest(input))),
  placeGuestReservationIntent: ({ input }, { backend, caller }) => {
    const { reservation, user, ...payment } = input;
    const request = toPlaceRequest({ ...payment, ...reservation });
    return toPlaceResult(
      backend,
      placeReservation(backend, caller, { ...request, useCredits: false, guest: user ?? {} }),
    );
  },
  resendConfirmationEmail: ({ input }, { backend, caller }) => {
    const reservation = changeableReservation(backend, caller, input.reservationId);
    resendConfirmation(backend, reservation, input.email);
    return done;
  },
  checkInReservation: ({ id }, { backend, caller }) => {
    checkIn(backend, changeableReservation(backend, caller, id), "CUSTOMER");
    return done;
  },
  checkOutReservation: ({ id }, { backend, caller }) => {
    checkOut(backend, changeableReservation(backend, caller, id));
    return done;
  },
};
