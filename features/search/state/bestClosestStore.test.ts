import { ProductType } from "@/api/enums";

import { getBestClosestStore, takesBags } from "./bestClosestStore";

const store = (id: string, distance: number, isPremium = false, displayStatus = "OPEN") => ({
  id,
  distance,
  displayStatus: displayStatus as never,
  hasTarvikPremiumStatus: isPremium,
});

test.each([
  ["a better one that is little further", [store("a", 120), store("b", 300, true)], "b"],
  ["the closest, when a better one is too far off", [store("a", 90), store("b", 340, true)], "a"],
  ["the closest, when a better one is out of reach", [store("a", 200), store("b", 400, true)], "a"],
  ["one at the very limit", [store("a", 350)], "a"],
  ["none beyond the limit", [store("a", 351)], undefined],
  ["no closed one", [store("a", 20, false, "CLOSED"), store("b", 90)], "b"],
  ["none while distances are unknown", [store("a", 0), store("b", 90)], undefined],
  ["none where there is none", [], undefined],
])("suggests %s", (_, stores, id) => {
  expect(getBestClosestStore({ stores })?.id).toBe(id);
});

test("tells how far the closest is", () => {
  expect(getBestClosestStore({ stores: [store("b", 300, true), store("a", 120)] })).toEqual({
    id: "b",
    closestDistance: 120,
    isClosest: false,
  });
});

test("a store must take every size of bag", () => {
  const products = [{ type: ProductType.BagStandard, price: 500 }];
  const bags = (oddsize: number) => [
    { type: ProductType.BagStandard, quantity: 2 },
    { type: ProductType.BagOddsize, quantity: oddsize },
  ];
  expect(takesBags({ isLocker: false, products }, bags(0))).toBe(true);
  expect(takesBags({ isLocker: false, products }, bags(1))).toBe(false);
  expect(takesBags({ isLocker: true, products: [] }, bags(1))).toBe(true);
});
