import type { ReviewReason } from "@/api/enums";
import { Datadog } from "@tarvik/datadog/datadog";
import { appTranslator } from "@tarvik/i18n/appTranslator";
import type { ChipItem } from "@tarvik/rn-components/ChipGroup";
import { isKeyOf } from "@tarvik/utils/isKeyOf";
import { shuffle } from "@tarvik/utils/shuffle";

export interface ReservationReview {
  id?: string | null;
  rating?: number | null;
  /** In the order in which they were chosen. */
  reasons?: readonly (ReviewReason | null)[] | null;
  feedback?: string | null;
  completedAt?: string | null;
}

type Rated = Pick<ReservationReview, "rating">;

export const isPositiveReview = ({ rating }: Rated) => typeof rating === "number" && rating >= 4;
export const isNegativeReview = ({ rating }: Rated) => typeof rating === "number" && rating < 4;

export const isCompletedReview = ({ completedAt, rating }: ReservationReview) =>
  Boolean(completedAt) && typeof rating === "number";

export const isValidReservation = (reservation: {
  currency?: string | null;
  amount?: number | null;
}) => Boolean(reservation.currency) && typeof reservation.amount === "number";

/** Reads the stars from a link. Returns nothing unless they are a whole number from 1 to 5. */
export function toStars(value: unknown) {
  const stars = typeof value === "string" && value.trim() ? Number(value) : value;
  return typeof stars === "number" && Number.isInteger(stars) && stars >= 1 && stars <= 5
    ? stars
    : undefined;
}

/**
 * Changes the rating. If it turns from good to bad or back, the chosen reasons no longer fit and
 * go.
 */
export function withRating(review: ReservationReview, rating: number): ReservationReview {
  const next = { ...review, rating };
  const hasTurned =
    (isPositiveReview(review) && isNegativeReview(next)) ||
    (isNegativeReview(review) && isPositiveReview(next));
  return hasTurned ? { ...next, reasons: undefined } : next;
}

const positiveReasons = {
  ADDITIONAL_SECURITY: "helpers.reviews.reasons.additionalSecurity",
  CONVENIENT_LOCATION: "helpers.reviews.reasons.convenientLocation",
  EASY_CICO: "helpers.reviews.reasons.easyDropOffPickUp",
  FAST_SERVICE: "helpers.reviews.reasons.fastService",
  FRIENDLY_STAFF: "helpers.reviews.reasons.friendlyStaff",
  OPEN_LATE: "helpers.reviews.reasons.openLate",
  OTHER: "helpers.reviews.reasons.otherV2",
} as const;

const negativeReasons = {
  POOR_STAFF_SERVICE: "helpers.reviews.reasons.poorStaffService",
  HARD_CICO: "helpers.reviews.reasons.hardDropOffPickUp",
  HARD_TO_FIND_STORE: "helpers.reviews.reasons.hardToFindStore",
  STORE_CLOSED: "helpers.reviews.reasons.storeClosed",
  CHARGED_EXTRA_AT_STORE: "helpers.reviews.reasons.chargedExtraAtStoreV3",
  SAFETY_CONCERNS: "helpers.reviews.reasons.safetyConcerns",
  TURNED_AWAY_BY_STORE: "helpers.reviews.reasons.turnedAwayByStore",
  PAID_WITH_CASH_INSTEAD: "helpers.reviews.reasons.paidWithCashInstead",
  OTHER: "helpers.reviews.reasons.otherV2",
} as const;

const allReasons = { ...positiveReasons, ...negativeReasons };

const getReviewReasons = (rating?: number | null) =>
  isPositiveReview({ rating }) ? positiveReasons : negativeReasons;

export function getTranslatedReviewReason(reason: string): string {
  if (isKeyOf(reason, allReasons)) return appTranslator.t(allReasons[reason]);
  Datadog.addError(new Error(`Review reason '${reason}' does not have a translation key.`));
  return reason;
}

export type ReasonChip = ChipItem<ReviewReason>;

/** In random order, because people prefer what comes first. "Something else" stays last. */
export function getReviewReasonChips(rating?: number | null, random = Math.random): ReasonChip[] {
  const codes = Object.keys(getReviewReasons(rating)) as ReviewReason[];
  const others = codes.filter((code) => code !== "OTHER");
  return [...shuffle(others, random), "OTHER" as ReviewReason].map((value) => ({
    value,
    label: getTranslatedReviewReason(value),
  }));
}
