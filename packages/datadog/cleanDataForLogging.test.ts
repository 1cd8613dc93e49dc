import { cleanDataForLogging } from "./cleanDataForLogging";

const list = (length: number) => Array.from({ length }, (_, index) => index);

test.each([
  "ACCESS_TOKEN",
  "emailVerified",
  "stripeIntentSecret",
  "paypalPaymentMethodNonce",
  "phoneMasked",
  "jwt",
  "verificationCode",
  "pin",
  "reservationCode",
  "customQrCode",
  "couponCode",
  "dropOffCode",
  "pickupCode",
  "firstName",
  "cacheKey",
])("masks %s, whatever its value", (key) => {
  expect(cleanDataForLogging({ data: { [key]: { a: 1 } }, currentDepth: 4 })).toEqual({
    [key]: "[FILTERED]",
  });
});

test.each([
  [
    "what is harmless",
    { shipping: 1, name: "Café", none: null },
    { shipping: 1, name: "Café", none: null },
  ],
  ["ten elements", { ids: list(10) }, { ids: list(10) }],
  ["eleven elements", { ids: list(11) }, { ids: [...list(10), "[OMITTED 1 OTHER ITEMS]"] }],
  [
    "records down to the third level",
    { a: { b: { c: 1, d: { e: 1 }, pin: 1 } } },
    { a: { b: { c: 1, d: { e: "[REACHED MAX DEPTH]" }, pin: "[FILTERED]" } } },
  ],
  [
    "a list at the fourth level",
    { a: { b: { c: { d: [1] } } } },
    { a: { b: { c: { d: "[REACHED MAX DEPTH]" } } } },
  ],
  [
    "records in a list from depth 0",
    { a: [{ b: { c: { d: { e: 1, f: { g: 1 } } } } }] },
    { a: [{ b: { c: { d: { e: 1, f: { g: "[REACHED MAX DEPTH]" } } } } }] },
  ],
  ["lists in lists", { a: [list(11)] }, { a: [[...list(10), "[OMITTED 1 OTHER ITEMS]"]] }],
  [
    "credentials in an address",
    { path: "/s/login?reservationNonce=abc&verification_code=12345&from=mail" },
    { path: "/s/login?reservationNonce=[FILTERED]&verification_code=[FILTERED]&from=mail" },
  ],
])("keeps %s", (_, data, expected) => {
  expect(cleanDataForLogging({ data })).toEqual(expected);
});
