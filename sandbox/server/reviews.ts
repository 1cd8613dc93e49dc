import type { StoreReview } from "../world/types";
import { refusalOf } from "./cards";
import { grantCredits } from "./coupons";
import { charge } from "./ledger";
import { Refusal } from "./refusal";
import { changeableReservation, readReservation } from "./reservations";
import type { Backend, Caller, Reservation } from "./types";

/** The reward for a review that helps a store to do better, in hundredths. */
const FEEDBACK_REWARD = 300;

export type ReviewInput = {
  id?: string | null;
  rating?: number | null;
  feedback?: string | null;
  reasons?: readonly (string | null)[] | null;
};

/** Completes a review. Its id is enough, because people open the link in the mail on any device. */
export function completeReview(backend: Backend, input: ReviewInput) {
  const reservation = [...backend.reservations.values()].find(
    ({ review }) => review && review.id === input.id,
  );
  const review = reservation?.review;
  if (!review) throw new Refusal("review_not_found");
  const { rating, feedback, reasons } = input;
  if (!rating || rating < 1 || rating > 5) throw new Refusal("invalid_rating");
  Object.assign(review, {
    rating,
    completedAt: backend.clock.date().toISOString(),
    // Fields that aren't sent stay as they are.
    ...(feedback !== undefined && { feedback: feedback?.trim() || null }),
    ...(reasons !== undefined && { reasons: [...(reasons ?? [])] }),
  });
  backend.onChange(reservation.id);
  return { status: "success", creditsTransaction: reward(backend, reservation) };
}

function reward(backend: Backend, reservation: Reservation) {
  const { review, accountId, currency, store } = reservation;
  const account = backend.accounts.get(accountId);
  if (!account || !review?.feedback || (review.rating ?? 5) >= 4) return null;
  if (reservation.isFeedbackRewarded) return null;
  reservation.isFeedbackRewarded = true;
  const credits = { amount: FEEDBACK_REWARD, currency };
  const name = `Your feedback about ${store.nickname}`;
  grantCredits(backend, account, { ...credits, name, reservationId: reservation.id });
  return credits;
}

/** Returns the reviews that customers have written here, newest first. */
export function customerReviewsOf(backend: Backend, storeId: string): StoreReview[] {
  return [...backend.reservations.values()]
    .flatMap(({ review, store, contact }) =>
      store.id === storeId && review?.completedAt && review.rating
        ? [
            {
              id: review.id,
              rating: review.rating,
              feedback: review.feedback,
              translatedFeedback: null,
              completedAt: review.completedAt,
              user: {
                firstName: contact.firstName || "A guest",
                lastName: contact.lastName ? `${contact.lastName.charAt(0)}.` : "",
                profilePictureUrl: null,
              },
              relevance: 100,
            },
          ]
        : [],
    )
    .sort((a, b) => Date.parse(b.completedAt) - Date.parse(a.completedAt));
}

export type TipInput = {
  reservationId?: string | null;
  amount?: number | null;
  token?: string | null;
};

/** Charges a tip. Each booking can have only one. */
export function tipReservation(backend: Backend, caller: Caller, input: TipInput): string {
  const { reservationId, amount, token } = input;
  const found = readReservation(backend, reservationId);
  const isFromMail = Boolean(token) && token === found.reviewToken;
  const reservation = isFromMail ? found : changeableReservation(backend, caller, reservationId);
  const { store } = reservation;
  if (store.type === "Locker" || !store.tips) throw new Refusal("store_does_not_accept_tips");
  if (!amount || amount < 1) throw new Refusal("invalid_amount");
  const isTipped = backend.ledger.some(
    (entry) => entry.purpose === "tip" && entry.reservationId === reservation.id,
  );
  if (isTipped) return "already_tipped";
  const card = { id: "pm_card_visa", brand: "visa", last4: "4242", outcome: "ok" } as const;
  if (refusalOf(backend, card, undefined)) return "card_declined";
  charge(backend, reservation, { amount, method: "card", purpose: "tip", last4: card.last4 });
  return "success";
}
