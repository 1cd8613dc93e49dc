import { act, fireEvent, render, screen } from "@testing-library/react-native";
import { Text } from "react-native";

import { nop } from "@tarvik/utils/nop";

import { ReviewModalStep, ReviewModalStepper, useReviewModalStepper } from "./ReviewModalStepper";

const mockReview = { review: { rating: 5 }, completeReview: async () => {}, isLoading: false };
jest.mock("../ReviewProvider", () => ({ useReview: () => mockReview }));
jest.mock("@tarvik/navigation/useScreenFocus");
jest.mock(
  "react-native-safe-area-context",
  () => jest.requireActual("react-native-safe-area-context/jest/mock").default,
);

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const Back = () => <Text onPress={useReviewModalStepper().goBack}>Back</Text>;

async function press(text: string) {
  // The buttons of a new step ignore presses at first.
  await act(() => jest.advanceTimersByTimeAsync(500));
  fireEvent.press(screen.getByText(text));
  await act(() => jest.advanceTimersByTimeAsync(0));
}

test("starts after the given step, goes back to one that is left out, and ends with Done", async () => {
  const onFinish = jest.fn();
  render(
    <ReviewModalStepper
      startsAtFirst={false}
      initialStep={0}
      onFinish={onFinish}
      onClose={nop}
      onStepChange={nop}
    >
      <ReviewModalStep key="stars" skipIf={() => true}>
        <Text>Stars</Text>
      </ReviewModalStep>
      <ReviewModalStep key="words">
        <Back />
      </ReviewModalStep>
      <ReviewModalStep key="thanks">
        <Text>Thanks</Text>
      </ReviewModalStep>
    </ReviewModalStepper>,
  );
  await press("Back");
  expect(screen.getByText("Stars")).toBeTruthy();
  await press("Continue");
  await press("Continue");
  expect(screen.getByText("Thanks")).toBeTruthy();
  expect(onFinish).not.toHaveBeenCalled();
  await press("Done");
  expect(onFinish).toHaveBeenCalledTimes(1);
});
