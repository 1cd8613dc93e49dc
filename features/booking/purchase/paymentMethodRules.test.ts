import { listPaymentMethods, preselect, supportedAtStore } from "./paymentMethodRules";

const everything = { CARD: true, paypal: true, googlePay: true, applePay: false };
const card = (id: string) => ({ id, brand: "visa", last4: "4242", type: "card" });
const cards = [card("new"), card("old"), { id: "paypal", brand: "paypal", type: "paypal" }];
const here = {
  supported: everything,
  currency: "EUR",
  isFree: false,
  acceptsDirectPayments: true,
  hasReader: false,
};

test.each([
  ["anywhere", {}, ["googlePay", "new", "old", "paypal", "directPayment"]],
  ["in yen", { currency: "JPY" }, ["googlePay", "new", "old", "directPayment"]],
  ["for a free booking", { isFree: true }, ["new", "old", "paypal"]],
  [
    "with a reader",
    { hasReader: true, currency: "JPY", isFree: true },
    ["new", "old", "stripeReader"],
  ],
])("the ways to pay %s", (_, circumstances, ids) => {
  const supported = supportedAtStore({ ...here, ...circumstances });
  expect(listPaymentMethods(supported, cards).paymentMethods.map(({ id }) => id)).toEqual(ids);
});

test.each([
  ["CARD", "old", "old"],
  ["CARD", "paypal", "new"],
  [null, "old", "old"],
  [null, "paypal", "paypal"],
  ["googlePay", "old", "googlePay"],
  [null, undefined, "googlePay"],
])("preferred %s, first on the account %s: preselects %s", (preferred, defaultSourceId, id) => {
  const methods = listPaymentMethods(supportedAtStore(here), cards);
  expect(preselect({ ...methods, preferred, defaultSourceId })?.id).toBe(id);
});

test("if somebody prefers cards but has none, nothing is preselected", () => {
  const methods = listPaymentMethods(supportedAtStore(here), []);
  expect(preselect({ ...methods, preferred: "CARD", defaultSourceId: undefined })).toBeUndefined();
});
