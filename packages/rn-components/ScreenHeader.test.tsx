import { tellLayoutChange } from "@tarvik/theme/useIsCompact";
import { act, render, screen } from "@testing-library/react-native";

import { ScreenHeader } from "./ScreenHeader";

let mockIsCompact = false;
jest.mock("@tarvik/theme/prefixMatchSmallOrNative", () => ({
  prefixMatchSmallOrNative: () => mockIsCompact,
}));

test("a header that was drawn for the whole window gets its back button in the phone's column", () => {
  render(<ScreenHeader title="Add bag pictures" onGoBack={jest.fn()} />);
  expect(screen.queryByRole("button", { name: "Back" })).toBeNull();
  mockIsCompact = true;
  act(tellLayoutChange);
  expect(screen.getByRole("button", { name: "Back" })).toBeVisible();
});
