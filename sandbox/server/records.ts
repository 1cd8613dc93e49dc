import { toStorageSpot } from "../world";
import { bagPicturesOf } from "./bagPictures";
import { userCoupons } from "./coupons";
import { toConnection, type Page } from "./connection";
import { reservationsOf } from "./reservations";
import type { Account, Backend, Contact, Reservation } from "./types";

/** The schema's `Reservation`. */
export function toReservationRecord(backend: Backend, reservation: Reservation) {
  const { store, contact, userId, accountId: _, nonce: __, ...record } = reservation;
  const account = backend.accounts.get(userId ?? "");
  return {
    ...record,
    userId,
    storeId: store.id,
    checkInMethod: store.checkInMethod,
    customQrCode: reservation.customQrCode ?? null,
    bagPictures: bagPicturesOf(backend, reservation),
    store: toStorageSpot({ store, distance: null, displayStatus: "OPEN" }),
    // Return only the profile. People who open a shared booking mustn't get into the account.
    user: account?.registrationCompleted ? toProfile(account) : toGuest(contact, userId),
  };
}

function toProfile(account: Account) {
  const { id, email, emailVerified, firstName, lastName, phone, phoneVerified } = account;
  const { registrationCompleted, locale } = account;
  return {
    id,
    email,
    emailVerified,
    firstName,
    lastName,
    phone,
    phoneVerified,
    registrationCompleted,
    locale,
    profilePictureUrl: null,
  };
}

const toGuest = (contact: Contact, id: string | null) => ({
  ...contact,
  id,
  emailVerified: false,
  phoneVerified: false,
  registrationCompleted: false,
  profilePictureUrl: null,
});

type ReservationFilter = Page & {
  storeId?: string | null;
  checkInDateGt?: string | null;
  checkInDateLt?: string | null;
  checkOutDateGt?: string | null;
  checkOutDateLt?: string | null;
};

const isAfter = (date: string, limit: string | null | undefined) =>
  !limit || Date.parse(date) > Date.parse(limit);
const isBefore = (date: string, limit: string | null | undefined) =>
  !limit || Date.parse(date) < Date.parse(limit);

/** Makes the schema's `User`. Only the customers themselves may get it. */
export function toUserRecord(backend: Backend, account: Account) {
  const balances = new Map<string, number>();
  for (const { currency, amount } of account.credits)
    balances.set(currency, (balances.get(currency) ?? 0) + amount);
  const toRecord = (reservation: Reservation) => toReservationRecord(backend, reservation);
  return {
    ...toProfile(account),
    creditsBalances: [...balances].map(([currency, amount]) => ({
      currency,
      amount,
      amountWithConversion: amount,
    })),
    billingInformation: {
      defaultPaymentSource: account.cards[0]?.id ?? (account.hasPaypal ? "paypal" : null),
      paymentSources: (page: Page) => toConnection(paymentSources(account), page),
    },
    userCoupons: userCoupons(backend, account),
    referralCouponCode: account.referralCode,
    creditsTransactions: ({ referrals }: { referrals?: boolean | null }) =>
      account.credits.filter((each) => !referrals || each.referral),
    firstActiveReservation: ({ storeId }: { storeId?: string | null }) => {
      const active = reservationsOf(backend, account).filter(
        (each) =>
          each.status === "CONFIRMED" &&
          !each.checkedOutAt &&
          (!storeId || each.store.id === storeId),
      );
      const first = active.at(-1);
      return first ? toRecord(first) : null;
    },
    reservations: (filter: ReservationFilter) => {
      const { storeId, checkInDateGt, checkInDateLt, checkOutDateGt, checkOutDateLt } = filter;
      const wanted = reservationsOf(backend, account).filter(
        ({ store, checkInDate, checkOutDate }) =>
          (!storeId || store.id === storeId) &&
          isAfter(checkInDate, checkInDateGt) &&
          isBefore(checkInDate, checkInDateLt) &&
          isAfter(checkOutDate, checkOutDateGt) &&
          isBefore(checkOutDate, checkOutDateLt),
      );
      return toConnection(wanted.map(toRecord), filter);
    },
  };
}

function paymentSources({ cards, hasPaypal }: Account) {
  const saved = cards.map(({ id, brand, last4 }) => ({
    id,
    brand,
    last4,
    type: "card",
    displayBrand: brand,
  }));
  const paypal = {
    id: "paypal",
    brand: "paypal",
    last4: null,
    type: "paypal",
    displayBrand: "paypal",
  };
  return hasPaypal ? [...saved, paypal] : saved;
}
