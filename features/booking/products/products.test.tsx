import { fireEvent, render, screen } from "@testing-library/react-native";
import { useState } from "react";

import { ItemsSelector, type ItemsSelectorProps } from "./ItemsSelector";
import { getLockerImages, getLockerTranslatedDescription } from "./lockerSizes";
import {
  changeQuantity,
  getMinQuantity,
  getTotalProductAmount,
  type ProductLine,
  stripProductParams,
} from "./products";
import { getTranslatedProductAmount, getTranslatedProductDescription } from "./productTexts";

const bags = (standard: number, compact?: number, oddsize?: number): ProductLine[] => {
  const lines: [ProductLine["type"], number | undefined][] = [
    ["BAG_STANDARD", standard],
    ["BAG_COMPACT", compact],
    ["BAG_ODDSIZE", oddsize],
  ];
  return lines.flatMap(([type, quantity]) => (quantity === undefined ? [] : { type, quantity }));
};
const regularOnly = [{ type: "BAG_STANDARD" as const }];
const noSmall = [...regularOnly, { type: "BAG_ODDSIZE" as const }];

test.each([
  ["the next size takes the last one's place", bags(1, 0, 0), {}, bags(0, 1, 0)],
  ["the next accepted size", bags(1, 0, 0), { availableProducts: noSmall }, bags(0, 0, 1)],
  ["no other size", bags(1, 0, 0), { availableProducts: regularOnly }, bags(1, 0, 0)],
  ["a size not listed yet", bags(1), {}, bags(0, 1)],
  ["down to nothing", bags(1, 0, 0), { canBeZero: true }, bags(0, 0, 0)],
  ["others remain", bags(1, 2), {}, bags(0, 2)],
])("taking the last regular bag away: %s", (_, items, rules, expected) => {
  const type = "BAG_STANDARD";
  expect(changeQuantity(items, { ...rules, type, quantity: 0 })).toEqual(expected);
});

test("the last bag can't be removed, nor a bag that is booked", () => {
  const rules = { type: "BAG_STANDARD", availableProducts: regularOnly } as const;
  expect(getMinQuantity(bags(2, 0), rules)).toBe(1);
  expect(getMinQuantity(bags(2, 0), { ...rules, canBeZero: true })).toBe(0);
  expect(
    getMinQuantity([{ type: "BAG_STANDARD", quantity: 3, min: 2 }], { type: "BAG_STANDARD" }),
  ).toBe(2);
});

function Selector(props: Partial<ItemsSelectorProps>) {
  const [items, setItems] = useState(props.items ?? bags(1, 0, 0));
  return <ItemsSelector {...props} items={items} onUpdate={setItems} />;
}
const counts = () => screen.getAllByText(/^\d+$/).map((count) => count.props.children);

test("counting bags", () => {
  render(<Selector />);
  fireEvent.press(screen.getByRole("button", { name: "Small +" }));
  expect(counts().map(String)).toEqual(["1", "1", "0"]);
  fireEvent.press(screen.getByRole("button", { name: "Small −" }));
  fireEvent.press(screen.getByRole("button", { name: "Regular −" }));
  expect(counts().map(String)).toEqual(["1", "0", "0"]);
});

test("a store that takes regular bags only says so", () => {
  const { rerender } = render(<Selector availableProducts={regularOnly} items={bags(1, 2)} />);
  expect(counts().map(String)).toEqual(["0", "1", "0"]);
  expect(screen.getAllByText("This store does not accept this kind of item")).toHaveLength(2);

  rerender(<Selector availableProducts={regularOnly} hideExcludedProducts />);
  expect(screen.queryByText("Odd-sized")).toBeNull();
});

test("texts", () => {
  expect([0, 1, 2].map((count) => getTranslatedProductAmount("BAG_ODDSIZE", count))).toEqual([
    "0 Odd-sized items",
    "1 Odd-sized item",
    "2 Odd-sized items",
  ]);
  expect(getTranslatedProductAmount("GIFT_CARD", 1)).toBeUndefined();
  expect(getTranslatedProductDescription("LOCKER_SMALL")).toBe("");
});

test("locker sizes", () => {
  expect(getLockerTranslatedDescription("55x40x60")).toBe("Fits a standard carry-on.");
  expect(getLockerTranslatedDescription("1x1x1")).toBe(getLockerTranslatedDescription());
  expect(getLockerImages("16x44x61")).toEqual(getLockerImages(null));
  expect(getLockerImages("55x40x60", "photo")[1]).toMatch(/\/pictures\/photo\/$/);
});

test("product lists and parameters", () => {
  expect(getTotalProductAmount()).toBe(0);
  expect(getTotalProductAmount(bags(2, 1))).toBe(3);
  const params = { locationId: "1", bags: 2, smallLockers: 1, coupon: "HI" };
  expect(stripProductParams(params)).toEqual({ locationId: "1", coupon: "HI" });
});
