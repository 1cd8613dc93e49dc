import { lazy, Suspense } from "react";

import type { ConsentProps } from "./CookiesConsentManager";

const CookiesConsentManager = lazy(() => import("./CookiesConsentManager"));

/** Loads the question separately, so that it doesn't delay the first screen. */
export function CookiesConsent(props: ConsentProps) {
  return (
    <Suspense fallback={null}>
      <CookiesConsentManager {...props} />
    </Suspense>
  );
}
