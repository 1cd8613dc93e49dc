import type { PaymentConfig } from "@tarvik/config/types";
import { createContext, useCallback, useContext, useEffect, useState, type ReactNode } from "react";

import { getCardSdk } from "./cardService";
import { useChargeStore } from "./chargeStore";
import type { CardSdk, CardServiceSettings } from "./types";

export interface StripeProviderProps extends Pick<
  PaymentConfig,
  "stripePublishableKey" | "appleMerchantIdentifier" | "stripeConnectedAccountId"
> {
  /** Charges go through the connected account for the charge's currency. */
  isOnBehalfOfEnabled?: boolean;
  children?: ReactNode;
}

type GetSdk = () => Promise<CardSdk>;

const CardServiceContext = createContext<GetSdk>(() =>
  Promise.reject(new Error("No PaymentProvider found when calling the card-payment service.")),
);
CardServiceContext.displayName = "CardService";

/** The settings of the account that takes charges in a currency. */
export const toServiceSettings = (
  {
    stripePublishableKey,
    appleMerchantIdentifier,
    stripeConnectedAccountId,
    isOnBehalfOfEnabled,
  }: Omit<StripeProviderProps, "children">,
  currency: string | undefined,
): CardServiceSettings => ({
  publishableKey: stripePublishableKey,
  merchantIdentifier: appleMerchantIdentifier,
  connectedAccountId:
    (isOnBehalfOfEnabled && currency && stripeConnectedAccountId?.[currency]) || undefined,
});

/** Provides the card service's SDK, set up for the account that takes the current currency. */
export function StripeProvider({ children, ...settings }: StripeProviderProps) {
  const currency = useChargeStore((state) => state.charge?.currency);
  const { publishableKey, merchantIdentifier, connectedAccountId } = toServiceSettings(
    settings,
    currency,
  );
  const getSdk = useCallback(
    () => getCardSdk({ publishableKey, merchantIdentifier, connectedAccountId }),
    [publishableKey, merchantIdentifier, connectedAccountId],
  );
  return <CardServiceContext value={getSdk}>{children}</CardServiceContext>;
}

export function useGetCardSdk() {
  return useContext(CardServiceContext);
}

/**
 * The SDK for components that it draws, such as the card field. It loads when the first one
 * appears.
 */
export function useCardSdk() {
  const getSdk = useGetCardSdk();
  const [attempt, setAttempt] = useState(0);
  const [state, setState] = useState<{ sdk?: CardSdk; hasFailed: boolean }>({ hasFailed: false });

  useEffect(() => {
    let isCurrent = true;
    getSdk().then(
      (sdk) => isCurrent && setState({ sdk, hasFailed: false }),
      () => isCurrent && setState(({ sdk }) => ({ sdk, hasFailed: true })),
    );
    return () => {
      isCurrent = false;
    };
  }, [getSdk, attempt]);

  const retry = useCallback(() => {
    setState({ hasFailed: false });
    setAttempt((count) => count + 1);
  }, []);
  return { ...state, retry };
}
