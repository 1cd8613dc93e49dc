import { act, renderHook, waitFor } from "@testing-library/react-native";
import type { PropsWithChildren } from "react";

import { getBasket, setBasket } from "@/features/booking";
import { useLoyaltyCodes } from "@/features/customer";
import { PaymentPreferencesProvider, usePaymentPreferences } from "@/features/payments";
import { type AuthToken, setAuthToken } from "@tarvik/auth/authToken";
import { logout } from "@tarvik/auth/logout";
import { useAuth } from "@tarvik/auth/useAuth";
import { useMarketingConsent } from "@tarvik/auth/useMarketingConsent";
import { ConfigValue } from "@tarvik/config/keys";
import { ConfigCatProvider } from "@tarvik/flags/ConfigCatProvider";
import { queryCacheClient } from "@tarvik/query-cache/queryCacheClient";
import { QueryCacheProvider } from "@tarvik/query-cache/QueryCacheProvider";
import { storesRestored } from "@tarvik/storage/createZustandStore";
import { Persistency, PersistencyKeys } from "@tarvik/storage/persistency";
import { sleep } from "@tarvik/utils/sleep";

import { AuthProvider } from "./AuthProvider";

// On phones, this removes its own entry as soon as it has succeeded.
jest.mock("@tarvik/chat/endNotifications", () => ({
  endNotifications: async () => {},
  endFormerNotifications: async () => {},
}));

const ANN: AuthToken = { accessToken: "ann's", refreshToken: "ann's", expiry: 4_000_000_000 };

const flagOverrides = { [ConfigValue.LoyaltyProgramCouponCodes]: "LOYAL10, LOYAL15" };

const wrapper = ({ children }: PropsWithChildren) => (
  <QueryCacheProvider>
    <ConfigCatProvider config={{ key: "", flagOverrides }}>
      <PaymentPreferencesProvider>
        <AuthProvider>{children}</AuthProvider>
      </PaymentPreferencesProvider>
    </ConfigCatProvider>
  </QueryCacheProvider>
);
const open = async () => {
  const useApp = () => ({ ...useAuth(), ...usePaymentPreferences(), codes: useLoyaltyCodes() });
  const opened = renderHook(useApp, { wrapper });
  await waitFor(() => expect(opened.result.current.loading).toBe(false));
  await waitFor(() => expect(opened.result.current.codes).toHaveLength(2));
  return opened.result;
};

beforeEach(() => jest.spyOn(console, "info").mockImplementation());
afterEach(() => queryCacheClient.clear());

const tomorrow = new Date(Date.now() + 86_400_000).toISOString();
const nonce = { nonce: "abc", expiry: tomorrow, storeId: "S1" };
const begun = { order: "{}", startedAt: Date.now(), storeId: "S1", settlesItself: false };
const keptBooking = { id: "R1", status: "CONFIRMED", checkOutDate: tomorrow };
const secrets = { secret: "abc", nonce: "abc" };

/**
 * What the device holds while Ann is signed in, and what is left of it afterwards. All other
 * entries are the device's.
 */
const ANNS: Partial<Record<string, [before: unknown, after?: unknown]>> = {
  AUTH_TOKEN_KEY: [{ value: JSON.stringify(ANN) }],
  COUPON: [{ value: "LOYAL15" }],
  KEPT_BOOKINGS: [[{ at: Date.now(), isAccounts: true, reservation: keptBooking }]],
  LAST_PAGE: [{ path: "/en/s/reservations/R1", leftAt: Date.now() }],
  LOCKER_VISITS: [{ D1: { reservationId: "R1", forgetAt: Date.parse(tomorrow) } }],
  PICTURES_UNDER_WAY: [{ P1: { reservationId: "R1" } }],
  PREFERRED_PAYMENT_METHOD_TYPE: ["ann's card"],
  PUSH_NOTIFICATION_TOKEN_SENT_TO_SERVER: ["true"],
  UNSAVED_LOCALE: ["de-DE"],
  UNSENT_MESSAGES: [{ channel: [{ key: "M1", text: "Ann is late" }] }],
  // The app had followed the language of Ann's profile.
  OWN_LOCALE: ["fr-FR"],
  LANG_KEY: ["de-DE", "fr-FR"],
  // Only this device can open a guest's booking.
  RESERVATION_NONCES: [{ R1: { ...nonce, isAccounts: true }, R2: nonce }, { R2: nonce }],
  // Ann may sign in again, and must not pay twice then.
  UNFINISHED_BOOKINGS: [
    [
      { ...begun, userId: "ann", reservation: { id: "R1", ...secrets } },
      { ...begun, order: "[]", reservation: { id: "R2", ...secrets } },
    ],
    [
      { ...begun, userId: "ann", reservation: { id: "R1" } },
      { ...begun, order: "[]", reservation: { id: "R2", ...secrets } },
    ],
  ],
};

const toText = (value: unknown) => (typeof value === "string" ? value : JSON.stringify(value));

test("signing out removes what is the account's, and leaves what is the device's", async () => {
  await storesRestored();
  const left: Record<string, unknown> = {};
  for (const [name, key] of Object.entries(PersistencyKeys)) {
    const [before, after] = ANNS[name] ?? ["{}", "{}"];
    await Persistency.setItem(key, toText(before));
    if (after) left[key] = toText(after);
  }
  await setAuthToken(ANN);
  const app = await open();
  expect(app.current.paymentMethodType).toBe("ann's card");
  useMarketingConsent.setState({ allowsEmails: true });
  setBasket({ useTarvikCredits: true });

  await act(async () => {
    await logout();
    // Screens that stay load again.
    await sleep(50);
  });
  const kept = await Persistency.getAllKeys();
  const entries = kept.map(async (key) => [key, await Persistency.getItem(key)] as const);
  expect(Object.fromEntries(await Promise.all(entries))).toEqual(left);
  expect(app.current.paymentMethodType).toBeNull();
  expect(useMarketingConsent.getState().allowsEmails).toBeNull();
  expect(getBasket().useTarvikCredits).toBe(false);
});

test("a promo code that was refused for a guest may be tried again after signing in", async () => {
  const app = await open();
  setBasket({ refusedCoupons: { request: "", statuses: {}, ownCode: "" } });
  await act(() => app.current.login(ANN, "Email"));
  expect(getBasket().refusedCoupons).toBeUndefined();
});
