import { createContext, type PropsWithChildren, useContext, useEffect, useState } from "react";

import type { RouteParams } from "@tarvik/navigation/useRouteParams";

import { getPersistedCodes, mergeCodes, type ReferralCodes, storeCodes } from "./referralCodes";

export const ReferralContext = createContext<ReferralCodes>({});
ReferralContext.displayName = "Referral";

/** Provides the codes of the link that brought the customer, now or on an earlier visit. */
export function ReferralsProvider({
  urlParams,
  children,
}: PropsWithChildren<{ urlParams: RouteParams }>) {
  const [codes, setCodes] = useState<ReferralCodes>({});
  const text = JSON.stringify(urlParams);

  useEffect(() => {
    let isCurrent = true;
    const resolve = async () => {
      const stored = await getPersistedCodes();
      const merged = mergeCodes(JSON.parse(text), stored);
      await storeCodes(merged, stored);
      if (isCurrent) setCodes(merged);
    };
    // Customers can book without these codes, so a failure does no harm.
    resolve().catch(() => {});
    return () => {
      isCurrent = false;
    };
  }, [text]);

  return <ReferralContext value={codes}>{children}</ReferralContext>;
}

export const useReferrals = () => useContext(ReferralContext);
