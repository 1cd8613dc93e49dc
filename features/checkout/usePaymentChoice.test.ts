import { act, renderHook } from "@testing-library/react-native";

import { usePaymentChoice } from "./usePaymentChoice";

const mockWallet = { id: "googlePay", type: "googlePay" };
const mockCards: never[] = [];
let mockPreferred: string | undefined;
jest.mock("@/features/customer", () => ({
  useUser: () => ({ user: { id: "U1" }, loading: false }),
}));
jest.mock("@/features/booking", () => ({
  usePaymentMethods: () => ({
    paymentMethods: [mockWallet],
    creditCards: mockCards,
    selectedPaymentMethod: mockWallet,
    preferredPaymentMethodType: mockPreferred,
    setPreferredPaymentMethodType: (type: string) => void (mockPreferred = type),
    hasSetupPaypal: false,
    loading: false,
  }),
}));
jest.mock("@/features/payments", () => ({
  PaymentMethods: { Card: "CARD", Paypal: "paypal", DirectPayment: "directPayment" },
  usePayment: () => ({ payment: { supportedPaymentMethods: { CARD: true, googlePay: true } } }),
}));

test.each([
  ["the card form stays if the customer signs another person out", true],
  ["the card form closes for the next customer", false],
])("%s", (_, isKept) => {
  mockPreferred = undefined;
  const { result, rerender } = renderHook(usePaymentChoice);
  expect(result.current.selected).toBe(mockWallet);
  act(() => result.current.select(undefined));
  rerender({});
  expect(result.current.selected).toBeUndefined();

  if (isKept) act(() => result.current.keepNewCard());
  // Signing out forgets the preferred payment method.
  mockPreferred = undefined;
  rerender({});
  expect(result.current.selected).toBe(isKept ? undefined : mockWallet);
});
