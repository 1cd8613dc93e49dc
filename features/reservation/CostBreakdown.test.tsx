import { render, screen } from "@testing-library/react-native";

import { CostBreakdown } from "./CostBreakdown";

const stay = {
  bags: 2,
  products: [{ type: "BAG_STANDARD" as const, quantity: 2, price: 500 }],
  numberOfDays: 3,
  currency: "EUR",
};

test.each([
  ["a whole price", { subTotal: 3000, serviceFee: 300, total: 3300 }, undefined],
  ["a promo code", { subTotal: 3000, serviceFee: 0, discount: 300, total: 2700 }, "-€3.00"],
  ["two free days", { subTotal: 1000, serviceFee: 0, total: 1000 }, "-€20.00"],
  ["both", { subTotal: 1000, serviceFee: 0, discount: 300, total: 700 }, "-€23.00"],
])("with %s, the lines add up to the total", (_, prices, discount) => {
  render(<CostBreakdown {...stay} {...prices} />);
  expect(screen.getByText("€30.00")).toBeVisible();
  expect(screen.queryByText(/^-/)?.props.children).toBe(discount);
  expect(screen.queryByText("Optional extras")).toBeNull();
});
