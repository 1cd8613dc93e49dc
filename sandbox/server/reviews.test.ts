import { createWorld } from "../world";
import { createBackend } from "./backend";
import { Clock } from "./clock";
import { creditsIn } from "./coupons";
import { completeReview, customerReviewsOf, tipReservation } from "./reviews";
import { addSample, type SampleName } from "./sampleBookings";
import type { Caller } from "./types";

const world = createWorld({ seed: 1, today: "2027-03-02" });
const stranger: Caller = {
  account: null,
  nonce: null,
  nonces: {},
  platform: "web",
  appName: "customer",
};

function play(name: SampleName) {
  const backend = createBackend({ world, clock: new Clock(Date.parse("2027-03-02T08:00:00Z")) });
  const reservation = backend.reservations.get(addSample(backend, name).id)!;
  const tip = (amount: number, caller = stranger, token?: string) =>
    tipReservation(backend, caller, { reservationId: reservation.id, amount, token });
  const tips = () => backend.ledger.filter(({ purpose }) => purpose === "tip").length;
  return { backend, reservation, tip, tips, reviewId: reservation.review?.id };
}

it("asks for a review when the bags are back, and shows it among the store's", () => {
  const { backend, reservation, reviewId } = play("to-review");
  const link = new URL(backend.outbox[0]?.link ?? "");
  expect(link.pathname).toBe("/s/submit-review");
  expect(link.searchParams.get("token")).toBe(reservation.reviewToken);
  expect(customerReviewsOf(backend, reservation.store.id)).toEqual([]);

  completeReview(backend, { id: reviewId, rating: 2, feedback: "Slow" });
  completeReview(backend, { id: reviewId, rating: 5 });
  expect(customerReviewsOf(backend, reservation.store.id)).toMatchObject([
    { rating: 5, feedback: "Slow" },
  ]);
  expect(() => completeReview(backend, { id: reviewId, rating: 6 })).toThrow("invalid_rating");
  expect(() => completeReview(backend, { id: "none", rating: 5 })).toThrow("review_not_found");
});

it("rewards a review that helps a store, once", () => {
  const { backend, reservation, reviewId } = play("to-review");
  const write = (feedback: string, rating = 2) =>
    completeReview(backend, { id: reviewId, rating, feedback }).creditsTransaction;
  expect(write("Good", 4)).toBeNull();
  expect(write("Slow")).toEqual({ amount: 300, currency: "EUR" });
  expect(write("Very slow")).toBeNull();
  const account = backend.accounts.get(reservation.accountId) ?? null;
  expect(creditsIn(account, "EUR")).toBe(300);
});

it("charges only one tip for a booking, from the guest or through the mail", () => {
  const { backend, reservation, tip, tips } = play("to-review");
  expect(() => tip(300)).toThrow("unauthorized");
  expect(() => tip(0, stranger, reservation.reviewToken)).toThrow("invalid_amount");
  backend.switches.declineNextCard = "lost_card";
  expect(tip(300, stranger, reservation.reviewToken)).toBe("card_declined");
  expect(tips()).toBe(0);
  expect(tip(300, stranger, reservation.reviewToken)).toBe("success");
  expect(tip(300, { ...stranger, nonce: reservation.nonce })).toBe("already_tipped");
  expect(tips()).toBe(1);
});

test.each<SampleName>(["to-review-no-tips", "lockers-completed"])("takes no tips: %s", (name) => {
  const { reservation, tip } = play(name);
  expect(() => tip(300, { ...stranger, nonce: reservation.nonce })).toThrow("does_not_accept");
});
