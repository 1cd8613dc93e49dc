import type { Card } from "@/features/customer";
import { type PaymentMethod, PaymentMethods } from "@/features/payments";
import { isInEnum } from "@tarvik/utils/isInEnum";

export interface PaymentMethodEntry {
  /** The way to pay, or the id of a saved card. */
  id: string;
  type: PaymentMethod;
  brand: string;
  last4: string | null;
  displayBrand: string | null;
}

const PAYPAL_CURRENCIES = ["USD", "EUR", "GBP"];

interface Circumstances {
  /** What the device can do. */
  supported: Record<string, boolean>;
  currency: string | undefined;
  isFree: boolean;
  acceptsDirectPayments: boolean;
  hasReader: boolean;
}

export function supportedAtStore({
  supported,
  currency,
  isFree,
  acceptsDirectPayments,
  hasReader,
}: Circumstances): Record<string, boolean> {
  const { Paypal, ApplePay, GooglePay, DirectPayment, Reader } = PaymentMethods;
  return {
    ...supported,
    [Paypal]: Boolean(supported[Paypal]) && (!currency || PAYPAL_CURRENCIES.includes(currency)),
    [ApplePay]: Boolean(supported[ApplePay]) && !isFree,
    [GooglePay]: Boolean(supported[GooglePay]) && !isFree,
    [DirectPayment]: acceptsDirectPayments && !isFree,
    [Reader]: hasReader,
  };
}

const entryOf = (id: PaymentMethod): PaymentMethodEntry => ({
  id,
  type: id,
  brand: id,
  last4: null,
  displayBrand: null,
});

export const isPaypalAgreement = ({ id }: Card) => id === PaymentMethods.Paypal;

export function listPaymentMethods(supported: Record<string, boolean>, cards: readonly Card[]) {
  const { ApplePay, GooglePay, Paypal, DirectPayment, Reader } = PaymentMethods;
  const offered = (...ids: PaymentMethod[]) => ids.filter((id) => supported[id]).map(entryOf);
  const nativePaymentMethods = offered(ApplePay, GooglePay);
  const wallets = offered(Paypal);
  const creditCards = cards
    .filter((card) => !isPaypalAgreement(card))
    .map((card): PaymentMethodEntry => ({
      id: card.id ?? "",
      type: PaymentMethods.Card,
      brand: card.brand ?? "",
      last4: card.last4 ?? null,
      displayBrand: card.displayBrand ?? null,
    }));
  return {
    nativePaymentMethods,
    creditCards,
    wallets,
    paymentMethods: [
      ...nativePaymentMethods,
      ...creditCards,
      ...wallets,
      ...offered(DirectPayment, Reader),
    ],
  };
}

interface Choice extends ReturnType<typeof listPaymentMethods> {
  /** A way to pay, or the id of one saved card. */
  preferred: string | null | undefined;
  /** The payment source that the customer's account holds first. */
  defaultSourceId: string | null | undefined;
}

export function preselect({
  preferred,
  defaultSourceId,
  paymentMethods,
  nativePaymentMethods,
  creditCards,
}: Choice): PaymentMethodEntry | undefined {
  const isDefault = ({ id }: PaymentMethodEntry) => id === defaultSourceId;
  if (preferred === PaymentMethods.Card) return creditCards.find(isDefault) ?? creditCards[0];
  return (
    paymentMethods.find(({ id }) => id === preferred) ??
    paymentMethods.find(isDefault) ??
    nativePaymentMethods[0] ??
    creditCards[0]
  );
}

export function canDeletePaymentMethod(id: string, hasSetupPaypal: boolean) {
  if (id === PaymentMethods.Paypal) return hasSetupPaypal;
  // Only cards are saved under an id of their own. The other ways to pay have nothing to delete.
  return !isInEnum(PaymentMethods, id);
}
