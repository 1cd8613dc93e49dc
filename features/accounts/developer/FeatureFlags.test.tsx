import { act, fireEvent, render, screen } from "@testing-library/react-native";

import { useFeatureFlagOverrides } from "@tarvik/flags/useFeatureFlagOverrides";
import { useFeatureFlags } from "@tarvik/flags/useFeatureFlags";
import { theme } from "@tarvik/theme/theme";

import { FeatureFlags } from "./FeatureFlags";

jest.mock("@tarvik/flags/useFeatureFlags");

test("an edited setting is overridden when its field is left, until it has its own value again", () => {
  const featureFlags = { config_city: "Rome" };
  jest.mocked(useFeatureFlags).mockReturnValue({ featureFlags, isLoading: false, error: null });
  const overrides = () => useFeatureFlagOverrides.getState().flagOverrides;
  const edit = (text: string) => {
    fireEvent.changeText(screen.getByLabelText("config_city"), text);
    // Browsers don't know `endEditing`.
    fireEvent(screen.getByLabelText("config_city"), "blur");
  };
  render(<FeatureFlags />);
  fireEvent.press(screen.getByText("Feature Flags (ConfigCat)"));

  edit(" Paris ");
  expect(overrides()).toEqual({ config_city: "Paris" });
  edit("Rome");
  expect(overrides()).toEqual({});

  const other = { config_other: "Oslo" };
  act(() => useFeatureFlagOverrides.setState({ flagOverrides: other }));
  const borderColor = theme.color("yellow-700");
  expect(screen.getByLabelText("config_other")).toHaveStyle({ borderColor });
});
