import { PersistencyKeys, Persistency } from "@tarvik/storage/persistency";
import * as screenFocus from "@tarvik/navigation/useScreenFocus";
import { act, fireEvent, render, renderHook, screen, waitFor } from "@testing-library/react-native";
import { createContext, useContext } from "react";

import { drawingOf } from "./CardIcon";
import {
  CardForm,
  FormCardInput,
  PaymentKitProvider,
  PaymentPreferencesProvider,
  StripePaymentRequestButton,
  useChargeStore,
  usePayment,
  usePaymentPreferences,
} from "./index";
import { drawButton } from "./paypal/drawButton";
import { GatewayButton } from "./paypal/GatewayButton";
import type { CardFieldProps, PaymentMethodResult, WalletButtonProps } from "./types";

const mockSdk = {
  setUp: jest.fn(async (_settings: object) => {}),
  isWalletSupported: jest.fn(async () => true),
  confirmPayment: jest.fn(async () => ({})),
  createWalletPaymentMethod: jest.fn<Promise<PaymentMethodResult>, [object]>(),
  CardField: ({ onChange }: CardFieldProps) => {
    const { Text } = jest.requireActual<typeof import("react-native")>("react-native");
    return <Text onPress={() => onChange(true)}>Card field</Text>;
  },
  WalletButton: ({ onPress, onSheet }: WalletButtonProps) => {
    const { Text } = jest.requireActual<typeof import("react-native")>("react-native");
    return (
      <Text onPress={onPress} onLongPress={() => onSheet(true)}>
        Wallet
      </Text>
    );
  },
};
jest.mock("./standIn", () => ({
  get cardSdk() {
    return mockSdk;
  },
}));

jest.mock("@tarvik/navigation/useScreenFocus");
jest.mock("./paypal/drawButton", () => ({ drawButton: jest.fn() }));

const settings = {
  stripePublishableKey: "pk",
  stripeConnectedAccountId: { EUR: "acct_eur" },
  appleMerchantIdentifier: "merchant",
  braintreeTokenizationKey: "",
  merchantName: "Tarvik",
  env: "dev" as const,
};
const setCharge = (amount: number, currency: string) =>
  act(() => useChargeStore.getState().setCharge({ label: "Bags", amount, currency }));

test("a payment goes through the account of the charge's currency", async () => {
  setCharge(1250, "EUR");
  const { result } = renderHook(usePayment, {
    wrapper: ({ children }) => (
      <PaymentKitProvider {...settings} isOnBehalfOfEnabled>
        {children}
      </PaymentKitProvider>
    ),
  });
  const account = () => mockSdk.setUp.mock.lastCall?.[0];
  await act(() => result.current.confirmCardPayment("secret 1", "pm_1"));
  expect(account()).toMatchObject({ connectedAccountId: "acct_eur" });
  expect(result.current.payment.lastPaymentMethodUsed).toBe("CARD");

  setCharge(1250, "USD");
  await act(() => result.current.confirmCardPayment("secret 2", "pm_1"));
  expect(account()).toMatchObject({ connectedAccountId: undefined });
  await waitFor(() =>
    expect(result.current.payment.supportedPaymentMethods).toMatchObject({ googlePay: true }),
  );
});

test("the wallet hands over who pays; closing it does nothing", async () => {
  setCharge(150000, "JPY");
  const onPress = jest.fn();
  const onError = jest.fn();
  render(
    <PaymentKitProvider {...settings}>
      <StripePaymentRequestButton onPress={onPress} onError={onError} />
    </PaymentKitProvider>,
  );
  const wallet = mockSdk.createWalletPaymentMethod;
  wallet.mockResolvedValueOnce({ error: { code: "Canceled", message: "Closed" } });
  const press = async () => {
    const button = await screen.findByText("Wallet");
    // A double tap opens one sheet.
    fireEvent.press(button);
    fireEvent.press(button);
    await act(async () => {});
  };
  await press();
  expect(wallet).toHaveBeenCalledTimes(1);
  expect(wallet).toHaveBeenCalledWith(expect.objectContaining({ amount: 1500, currency: "JPY" }));

  const billingDetails = { name: "Ana Maria  Silva", email: "ana@tarvik.example" };
  wallet.mockResolvedValueOnce({ paymentMethod: { id: "pm_2", billingDetails } });
  await press();
  await waitFor(() => expect(onPress).toHaveBeenCalledTimes(1));
  expect(onPress.mock.lastCall[0].shippingContact).toEqual({
    firstName: "Ana",
    lastName: "Maria Silva",
    email: "ana@tarvik.example",
    phone: "",
    address: {},
  });
  expect(onError).not.toHaveBeenCalled();
});

test("a price that loads again doesn't change the wallet's open sheet", async () => {
  setCharge(1250, "EUR");
  const onPress = jest.fn();
  const page = (disabled: boolean) => (
    <PaymentKitProvider {...settings}>
      <StripePaymentRequestButton disabled={disabled} onPress={onPress} />
    </PaymentKitProvider>
  );
  render(page(false));
  fireEvent(await screen.findByText("Wallet"), "longPress");
  setCharge(1500, "EUR");
  screen.rerender(page(true));
  const paymentMethod = { id: "pm_2", billingDetails: {} };
  mockSdk.createWalletPaymentMethod.mockResolvedValueOnce({ paymentMethod });
  fireEvent.press(screen.getByText("Wallet"));
  await waitFor(() =>
    expect(onPress).toHaveBeenCalledWith(expect.objectContaining({ shownAmount: 1250 })),
  );
});

test("PayPal's button reports no failure if it is removed before it is drawn", async () => {
  const draw = jest.mocked(drawButton).mockResolvedValue(() => {});
  const onAnswer = jest.fn();
  const request = { clientToken: "key", displayName: "Tarvik" };
  const { unmount } = render(
    <GatewayButton request={request} disabled={false} onPress={() => {}} onAnswer={onAnswer} />,
  );
  unmount();
  draw.mock.lastCall?.[2].onAnswer({ error: { code: "Failed" } });
  expect(onAnswer.mock.calls).toEqual([[{ error: { code: "Canceled" } }]]);
});

test("a prefilled name counts at once; a wrong one is explained after leaving the field", async () => {
  const onChange = jest.fn();
  render(
    <PaymentKitProvider {...settings}>
      <CardForm initialCardHolderName="Mila Okafor" onChange={onChange} />
    </PaymentKitProvider>,
  );
  fireEvent.press(await screen.findByText("Card field"));
  expect(onChange).toHaveBeenLastCalledWith({
    cardHolderName: "Mila Okafor",
    isCardHolderNameValid: true,
    isCardValid: true,
    isBegun: false,
  });

  const field = screen.getByDisplayValue("Mila Okafor");
  fireEvent.changeText(field, "mila@home");
  expect(screen.queryByText("Full Name is required")).toBeNull();
  fireEvent(field, "blur");
  expect(screen.getByText("Full Name is required")).toBeTruthy();
  fireEvent.changeText(field, "");
  expect(screen.getByText("Required")).toBeTruthy();
  expect(onChange.mock.lastCall[0]).toMatchObject({ isCardHolderNameValid: false });
});

test("a card field returns only after the other screen's has gone", async () => {
  const Focus = createContext(true);
  jest.spyOn(screenFocus, "useIsScreenFocused").mockImplementation(() => useContext(Focus));
  const page = (isCovered: boolean) => (
    <PaymentKitProvider {...settings}>
      <Focus value={!isCovered}>
        <FormCardInput onChange={() => {}} />
      </Focus>
      {isCovered ? <FormCardInput onChange={() => {}} /> : null}
    </PaymentKitProvider>
  );
  render(page(false));
  await screen.findByText("Card field");
  screen.rerender(page(true));
  expect(await screen.findAllByText("Card field")).toHaveLength(1);
  screen.rerender(page(false));
  expect(screen.queryByText("Card field")).toBeNull();
  await screen.findByText("Card field");
});

test("the device remembers how its owner pays, but not paying at a reception", async () => {
  const key = PersistencyKeys.PREFERRED_PAYMENT_METHOD_TYPE;
  await Persistency.setItem(key, "card_1");
  const { result } = renderHook(usePaymentPreferences, { wrapper: PaymentPreferencesProvider });
  expect(result.current).toMatchObject({ loading: true, paymentMethodType: null });
  await waitFor(() => expect(result.current.loading).toBe(false));
  expect(result.current.paymentMethodType).toBe("card_1");

  for (const [choice, stored] of [
    ["googlePay", "googlePay"],
    ["directPayment", "googlePay"],
    [null, null],
  ] as const) {
    await act(async () => result.current.setPaymentMethodType(choice));
    expect(await Persistency.getItem(key)).toBe(stored);
  }
});

test.each([
  ["visa", "withBorder", "visa", true],
  ["visa", "noBorder", "visa", false],
  ["jcb", "noBorder", "unknown", true],
  ["CARD", "withBorder", "unknown", true],
  [null, "withBorder", "unknown", true],
] as const)("%s is drawn %s as %s", (brand, variant, drawn, isFramed) => {
  expect(drawingOf(brand, variant)).toMatchObject({ brand: drawn, isFramed });
});
