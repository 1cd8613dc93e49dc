import { Config } from "@tarvik/config/config";
import { FeatureFlag } from "@tarvik/config/keys";
import { useFeatureFlag } from "@tarvik/flags/useFeatureFlag";
import type { ReactNode } from "react";

import { PaymentKitProvider } from "./PaymentKitProvider";

/** Payments as the app's own settings have them, for every screen that can end in one. */
export function PaymentProvider({ children }: { children?: ReactNode }) {
  const [isOnBehalfOfEnabled] = useFeatureFlag(FeatureFlag.StripeCobrandedPayments);
  return (
    <PaymentKitProvider {...Config.payment} isOnBehalfOfEnabled={isOnBehalfOfEnabled}>
      {children}
    </PaymentKitProvider>
  );
}
