import { ProductType } from "@/api/enums";

import { productsOfStore } from "./quoteRequest";

const { BagStandard, BagCompact, BagOddsize } = ProductType;

test.each([
  ["only what the store takes", [BagStandard], [[BagStandard, 2]]],
  ["as many of its own size, where it takes none of them", [BagCompact], [[BagCompact, 3]]],
  ["nothing while its sizes aren't known", undefined, []],
])("asks for %s", (_, types, expected) => {
  const basket = [
    { type: BagStandard, quantity: 2 },
    { type: BagCompact, quantity: 0 },
    { type: BagOddsize, quantity: 1 },
  ];
  const products = productsOfStore(basket, { products: types?.map((type) => ({ type })) });
  expect(products.map(({ type, quantity }) => [type, quantity])).toEqual(expected);
});
