import { Config } from "@tarvik/config/config";
import { FeatureFlag } from "@tarvik/config/keys";
import { useFeatureFlag } from "@tarvik/flags/useFeatureFlag";
import type { ReactNode } from "react";

import { PaymentKitProvider } from "./PaymentKitProvider";

/** Provides payments with the app's settings. Every screen that takes payments needs it. */
export function PaymentProvider({ children }: { children?: ReactNode }) {
  const [isOnBehalfOfEnabled] = useFeatureFlag(FeatureFlag.StripeCobrandedPayments);
  return (
    <PaymentKitProvider {...Config.payment} isOnBehalfOfEnabled={isOnBehalfOfEnabled}>
      {children}
    </PaymentKitProvider>
  );
}
