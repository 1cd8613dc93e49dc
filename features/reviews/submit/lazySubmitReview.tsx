import { lazyPart } from "@tarvik/rn-app/lazyPart";
import { ScreenLoader } from "@tarvik/rn-app/ScreenLoader";

export const SubmitReview = lazyPart(
  async () => (await import("./SubmitReview")).SubmitReview,
  <ScreenLoader />,
);
