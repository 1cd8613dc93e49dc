import { lazyPart } from "@tarvik/rn-app/lazyPart";

export { SubmitReview } from "./submit/lazySubmitReview";
export { useBookAgain } from "./useBookAgain";

export const StayReview = lazyPart(
  async () => (await import("./StayReview")).StayReview,
  null,
  null,
);

export const LinkedReview = lazyPart(
  async () => (await import("./LinkedReview")).LinkedReview,
  null,
  null,
);
