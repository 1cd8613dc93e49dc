import { createNonNullableContext } from "@tarvik/utils/createNonNullableContext";

/** The start-up gate's flag, for what must not act before the app is ready. */
export const [AppLoadingContext, useAppLoading] = createNonNullableContext<{ loading: boolean }>(
  "AppLoading",
);
