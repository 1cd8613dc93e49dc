import { renderHook } from "@testing-library/react-native";

import { useReplacedBooking } from "@/features/booking";

import { keepReplacedForSignIn, useForgetReplaced } from "./ReplacedBookingNote";

const replaced = {
  id: "old",
  storeName: "Blue Door",
  reason: "STORE_CLOSED",
  refund: 900,
  currency: "GBP",
} as const;

test.each([
  ["leaving the checkout withdraws the offer to replace the old booking", false, 0, false],
  ["the offer is still there after signing in", true, 2, true],
  ["the offer ends if the customer takes an hour to sign in", true, 60, false],
])("%s", (_, signsIn, minutesAway, isKept) => {
  useReplacedBooking.setState({ offer: { newStoreId: "new", replaced } });
  const now = Date.now();
  const first = renderHook(useForgetReplaced);
  if (signsIn) keepReplacedForSignIn();
  first.unmount();

  const clock = jest.spyOn(Date, "now").mockReturnValue(now + minutesAway * 60_000);
  const next = renderHook(useForgetReplaced);
  clock.mockRestore();
  expect(useReplacedBooking.getState().offer !== undefined).toBe(isKept);
  next.unmount();
  expect(useReplacedBooking.getState().offer).toBeUndefined();
});

test("a checkout that takes another one's place keeps the offer, whichever closes first", () => {
  for (const opensFirst of [false, true]) {
    const first = renderHook(useForgetReplaced);
    const awaitedUntil = Date.now() + 60_000;
    useReplacedBooking.setState({ offer: { newStoreId: "new", replaced, awaitedUntil } });
    if (!opensFirst) first.unmount();
    const next = renderHook(useForgetReplaced);
    if (opensFirst) first.unmount();
    expect(useReplacedBooking.getState().offer).toBeDefined();
    next.unmount();
    expect(useReplacedBooking.getState().offer).toBeUndefined();
  }
});
