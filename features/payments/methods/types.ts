import type { PaymentMethod } from "../paymentMethods";

interface CreditsBalance {
  /** In hundredths. */
  amount?: number | null;
  currency?: string | null;
}

interface MethodEntry {
  id: string;
  brand: string;
  last4: string | null;
  displayBrand: string | null;
}

/** What the list of payment methods needs from the feature that shows it. */
export interface PaymentMethodsConfig {
  hooks: {
    useUser: () => {
      user: { creditsBalances?: readonly (CreditsBalance | null)[] | null };
      loading: boolean;
    };
    usePaymentMethods: () => {
      paymentMethods: readonly MethodEntry[];
      loading: boolean;
      selectedPaymentMethod?: { id: string };
      canDeletePaymentMethod: (id: string) => boolean;
      /** A payment method, or the id of a saved card. */
      setPreferredPaymentMethodType: (type: PaymentMethod | string) => void;
    };
    /** Resolves once the profile no longer lists the payment method. */
    useRemovePaymentMethod: () => (id: string) => Promise<void>;
  };
  callbacks: {
    onClickAddCard: () => void;
    onClickRedeem?: () => void;
    onSelectPaymentMethod?: () => void;
  };
}

export interface Balance {
  amount: number;
  currency: string;
}

export const positiveBalances = (
  balances: readonly (CreditsBalance | null)[] | null | undefined,
): Balance[] =>
  (balances ?? []).flatMap((each) =>
    each?.amount && each.amount > 0 && each.currency
      ? [{ amount: each.amount, currency: each.currency }]
      : [],
  );
