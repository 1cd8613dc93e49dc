import { createNonNullableContext } from "@tarvik/utils/createNonNullableContext";

/** Tells whether the app is still starting, for code that must wait until it is ready. */
export const [AppLoadingContext, useAppLoading] = createNonNullableContext<{ loading: boolean }>(
  "AppLoading",
);
