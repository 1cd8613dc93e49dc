import { Persistency, PersistencyKeys } from "@tarvik/storage/persistency";
import { createContext, useContext, useEffect, useMemo, useState, type ReactNode } from "react";

import { PaymentMethods } from "./paymentMethods";

interface PaymentPreferences {
  loading: boolean;
  /** A payment method, or the id of a saved card. */
  paymentMethodType: string | null;
  setPaymentMethodType: (type: string | null) => void;
}

const PaymentPreferencesContext = createContext<PaymentPreferences | undefined>(undefined);
PaymentPreferencesContext.displayName = "PaymentPreferences";

const KEY = PersistencyKeys.PREFERRED_PAYMENT_METHOD_TYPE;
const ignore = () => {};

/** Remembers the preferred payment method on the device. */
export function PaymentPreferencesProvider({ children }: { children?: ReactNode }) {
  const [loading, setLoading] = useState(true);
  const [paymentMethodType, setPaymentMethodType] = useState<string | null>(null);

  useEffect(() => {
    let isMounted = true;
    Persistency.getItem(KEY)
      .catch(() => null)
      .then((stored) => {
        if (!isMounted) return;
        // If the customer has chosen one before the stored one was read, keep the new choice.
        setPaymentMethodType((chosen) => chosen ?? (stored || null));
        setLoading(false);
      });
    return () => {
      isMounted = false;
    };
  }, []);

  useEffect(() => {
    // Don't remember paying at the reception: the next store may not offer it.
    if (loading || paymentMethodType === PaymentMethods.DirectPayment) return;
    if (paymentMethodType) Persistency.setItem(KEY, paymentMethodType).catch(ignore);
    else Persistency.removeItem(KEY).catch(ignore);
  }, [loading, paymentMethodType]);

  const value = useMemo(
    () => ({ loading, paymentMethodType, setPaymentMethodType }),
    [loading, paymentMethodType],
  );
  return <PaymentPreferencesContext value={value}>{children}</PaymentPreferencesContext>;
}

export function usePaymentPreferences() {
  const preferences = useContext(PaymentPreferencesContext);
  if (!preferences) {
    throw new Error("No PaymentPreferencesProvider found when calling usePaymentPreferences.");
  }
  return preferences;
}
