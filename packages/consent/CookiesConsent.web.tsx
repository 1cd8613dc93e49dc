import { lazy, Suspense } from "react";

import type { ConsentProps } from "./CookiesConsentManager";

const CookiesConsentManager = lazy(() => import("./CookiesConsentManager"));

/** Loaded after the first screen, which nobody should wait for. */
export function CookiesConsent(props: ConsentProps) {
  return (
    <Suspense fallback={null}>
      <CookiesConsentManager {...props} />
    </Suspense>
  );
}
