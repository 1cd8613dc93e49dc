import { createContext, type PropsWithChildren, useContext, useEffect, useState } from "react";

import type { RouteParams } from "@tarvik/navigation/useRouteParams";

import { getPersistedCodes, mergeCodes, type ReferralCodes, storeCodes } from "./referralCodes";

export const ReferralContext = createContext<ReferralCodes>({});
ReferralContext.displayName = "Referral";

/** The codes that brought the customer, of this visit or an earlier one. */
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
    // Without them a booking is as good.
    resolve().catch(() => {});
    return () => {
      isCurrent = false;
    };
  }, [text]);

  return <ReferralContext value={codes}>{children}</ReferralContext>;
}

export const useReferrals = () => useContext(ReferralContext);
