import { useVariantOverrides } from "@tarvik/flags/useVariantOverrides";
import { useVariants } from "@tarvik/flags/useVariants";
import { theme } from "@tarvik/theme/theme";
import { fireEvent, render, screen } from "@testing-library/react-native";

import { FeatureFlagsDevTools } from "./FeatureFlagsDevTools";

test("an edited experiment is overridden when its field is left, also in browsers", () => {
  useVariants.setState({ variants: { chat: { value: "off" } } });
  render(<FeatureFlagsDevTools />);
  const value = screen.getByLabelText("chat value");
  fireEvent.changeText(value, " on ");
  // Browsers don't know `endEditing`.
  fireEvent(value, "blur");
  expect(useVariantOverrides.getState().overrides).toEqual({
    chat: { value: "on", payload: null },
  });
  expect(value).toHaveStyle({ borderColor: theme.color("orange-700") });

  fireEvent.press(screen.getByText("Remove override"));
  expect(useVariantOverrides.getState().overrides).toEqual({});
});
