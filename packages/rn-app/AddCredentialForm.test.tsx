import { QueryCacheProvider } from "@tarvik/query-cache/QueryCacheProvider";
import { ToastProvider } from "@tarvik/rn-components/ToastProvider";
import { fireEvent, render, screen, waitFor } from "@testing-library/react-native";

import { AddCredentialForm } from "./AddCredentialForm";

jest.mock("@tarvik/utils/getIPLocation", () => ({ getIPLocation: async () => ({}) }));

const registerUser = jest.fn();
const updateUser = jest.fn();
const isUserRegistered = jest.fn();
const callbacks = {
  onGoBack: jest.fn(),
  onNeedsCreditCard: jest.fn(),
  onNeedsLogin: jest.fn(),
  onRegistrationFailed: jest.fn(),
};

interface Situation {
  signedInWith?: { email?: string; phone?: string };
  hasCreditCard?: boolean;
  selectedPaymentMethod?: object;
}

async function enterEmail({ signedInWith, hasCreditCard = false, ...chosen }: Situation = {}) {
  render(
    <ToastProvider>
      <QueryCacheProvider>
        <AddCredentialForm
          config={{
            hooks: {
              useUser: () => ({
                user: { email: "", phone: "", ...signedInWith },
                registerUser,
                updateUser,
              }),
              useAuth: () => ({ authenticated: Boolean(signedInWith) }),
              usePaymentMethods: () => ({ hasCreditCard, ...chosen }),
            },
            queries: { isUserRegistered },
            callbacks,
          }}
        />
      </QueryCacheProvider>
    </ToastProvider>,
  );
  fireEvent.changeText(screen.getByLabelText("Email"), " ann@example.com ");
  fireEvent.press(screen.getByRole("button", { name: "Continue" }));
  await waitFor(() => expect(isUserRegistered).toHaveBeenCalled());
}

beforeEach(() => {
  jest.clearAllMocks();
  isUserRegistered.mockResolvedValue({ isUserRegistered: false });
  registerUser.mockResolvedValue(undefined);
  updateUser.mockResolvedValue(undefined);
});

test("a new customer gets an account, then enters a card", async () => {
  await enterEmail();
  await waitFor(() => expect(callbacks.onNeedsCreditCard).toHaveBeenCalled());
  expect(registerUser).toHaveBeenCalledWith({ email: "ann@example.com" });
});

test("a signed-in customer's address is saved before the booking goes on", async () => {
  await enterEmail({ signedInWith: {}, hasCreditCard: true });
  await waitFor(() => expect(callbacks.onGoBack).toHaveBeenCalled());
  expect(updateUser).toHaveBeenCalledWith({ email: "ann@example.com" });
  expect(registerUser).not.toHaveBeenCalled();
});

test("a customer who has chosen PayPal isn't asked for a card", async () => {
  await enterEmail({ signedInWith: {}, selectedPaymentMethod: { type: "paypal" } });
  await waitFor(() => expect(callbacks.onGoBack).toHaveBeenCalled());
  expect(callbacks.onNeedsCreditCard).not.toHaveBeenCalled();
});

test("if the address can't be saved, the customer stays on this screen", async () => {
  updateUser.mockRejectedValue(new Error("email has already been taken"));
  await enterEmail({ signedInWith: {}, hasCreditCard: true });
  const text = "There is already an account with that email address.";
  expect(await screen.findByText(text)).toBeOnTheScreen();
  expect(callbacks.onRegistrationFailed).toHaveBeenCalled();
  expect(callbacks.onGoBack).not.toHaveBeenCalled();
});

test.each([
  ["has an account", () => isUserRegistered.mockResolvedValue({ isUserRegistered: true })],
  [
    "has got one by this request, which was sent twice",
    () => registerUser.mockRejectedValue(new Error("email has already been taken")),
  ],
])("if the address %s, the customer is asked to sign in", async (_, prepare) => {
  prepare();
  await enterEmail();
  await waitFor(() =>
    expect(callbacks.onNeedsLogin).toHaveBeenCalledWith("ann@example.com", "Email"),
  );
});

test("a customer with an account can't add the address of another account", async () => {
  isUserRegistered.mockResolvedValue({ isUserRegistered: true });
  await enterEmail({ signedInWith: { phone: "+447400123456" } });
  expect(await screen.findByText("There is already an account with this email.")).toBeOnTheScreen();
  expect(callbacks.onNeedsLogin).not.toHaveBeenCalled();
});

test("without a connection the customer is told and can try again", async () => {
  isUserRegistered.mockRejectedValue(new TypeError("Network request failed"));
  await enterEmail();
  expect(await screen.findByText("Something went wrong. Please try again.")).toBeOnTheScreen();
  expect(screen.getByRole("button", { name: "Continue" })).toBeEnabled();
});
