import { isInstantVisit } from "./useMaybeRedirectToInstantBooking";

test.each([
  [{ utm_source: "store_sign" }, true],
  [{ utm_source: "Partner_APP", reservationSource: "ONLINE" }, true],
  [{ utm_source: "STORE_SIGN", reservationSource: "walk_in" }, true],
  [{ utm_source: "store_sign", reservationSource: "WALK_IN" }, false],
  [{ utm_source: "partner_app", reservationSource: "PARTNER_ACQUIRED" }, false],
  [{ utm_source: "store-sign" }, false],
  [{ utm_source: ["store_sign", "store_sign"] }, false],
  [{}, false],
])("%j", (params, isInstant) => {
  expect(isInstantVisit(params)).toBe(isInstant);
});
