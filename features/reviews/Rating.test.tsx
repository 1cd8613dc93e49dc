import { render, screen } from "@testing-library/react-native";
import { Text } from "react-native";

import { Rating } from "./Rating";

let mockIsFocused: boolean;
jest.mock("@tarvik/navigation/useScreenFocus", () => ({
  useIsScreenFocused: () => mockIsFocused,
}));
jest.mock("@tarvik/navigation/useMainNavigation", () => ({
  useMainNavigation: () => ({ setParams: () => {} }),
}));
jest.mock("./ReviewProvider", () => ({
  useReview: () => ({ persistedReview: {}, reservation: {} }),
}));
const mockSheet = <Text>How was it?</Text>;
jest.mock("./SubmitReviewModal", () => ({
  SubmitReviewModal: ({ visible }: { visible: boolean }) => visible && mockSheet,
}));

test("if a stay ends while another page is open, the review opens on the way back", () => {
  const rating = () => <Rating hasCard={false} isCovered={false} showSubmitReviewModalOnInit />;
  mockIsFocused = false;
  const { rerender } = render(rating());
  expect(screen.queryByText("How was it?")).toBeNull();
  mockIsFocused = true;
  rerender(rating());
  expect(screen.getByText("How was it?")).toBeVisible();
});
