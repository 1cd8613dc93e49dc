import { act, fireEvent, render, screen } from "@testing-library/react-native";
import { useState } from "react";

import { Button } from "@tarvik/rn-components/Button";

import { BookingColumn } from "./BookingColumn";

jest.mock("@tarvik/navigation/useScreenFocus");
jest.mock(
  "react-native-safe-area-context",
  () => jest.requireActual("react-native-safe-area-context/jest/mock").default,
);

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test("a double tap doesn't press the button of the next step, too", () => {
  const onRefund = jest.fn();
  function Steps() {
    const [step, setStep] = useState("Continue");
    const onPress = step === "Continue" ? () => setStep("Refund") : onRefund;
    return (
      <BookingColumn key={step} actions={<Button onPress={onPress}>{step}</Button>}>
        {null}
      </BookingColumn>
    );
  }
  render(<Steps />);
  act(() => jest.advanceTimersByTime(500));
  fireEvent.press(screen.getByText("Continue"));
  fireEvent.press(screen.getByText("Refund"));
  expect(onRefund).not.toHaveBeenCalled();

  act(() => jest.advanceTimersByTime(500));
  fireEvent.press(screen.getByText("Refund"));
  expect(onRefund).toHaveBeenCalledTimes(1);
});
