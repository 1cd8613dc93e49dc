import { act, renderHook } from "@testing-library/react-native";

import { usePaymentChoice } from "./usePaymentChoice";

const mockWallet = { id: "googlePay", type: "googlePay" };
const mockCards: never[] = [];
let mockPreferred: string | undefined;
jest.mock("@/features/booking", () => ({
  useUser: () => ({ user: { id: "U1" }, loading: false }),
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
  ["who signs somebody else out keeps the card that is half typed", true],
  ["the next customer doesn't find a card form that the one before has left", false],
])("%s", (_, isKept) => {
  mockPreferred = undefined;
  const { result, rerender } = renderHook(usePaymentChoice);
  expect(result.current.selected).toBe(mockWallet);
  act(() => result.current.select(undefined));
  rerender({});
  expect(result.current.selected).toBeUndefined();

  if (isKept) act(() => result.current.keepNewCard());
  // As each sign-out does it.
  mockPreferred = undefined;
  rerender({});
  expect(result.current.selected).toBe(isKept ? undefined : mockWallet);
});
