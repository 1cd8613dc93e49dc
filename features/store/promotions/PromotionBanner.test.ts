import { isPromotionShown } from "./PromotionBanner";

test.each([
  // The coupon in the basket, the loyalty coupon, shown on a phone, shown in a wide window.
  ["", undefined, false, false],
  ["", "LOYAL15", false, true],
  ["LOYAL15", "LOYAL15", false, true],
  ["TARVIK10", "LOYAL15", true, true],
  ["TARVIK10", undefined, true, true],
  ["NEWONTARVIK", undefined, false, false],
])("with %j in the basket and %j earned", (coupon, loyaltyCode, onPhone, inWindow) => {
  const promotion = { coupon, loyaltyCode, isLoading: false };
  expect(isPromotionShown({ ...promotion, isCompact: true })).toBe(onPhone);
  expect(isPromotionShown({ ...promotion, isCompact: false })).toBe(inWindow);
});
