import { act, fireEvent, render, screen } from "@testing-library/react-native";

import { ImageSlider } from "./ImageSlider";

test("closing the full-screen pictures is no press on them", () => {
  jest.useFakeTimers();
  const onPress = jest.fn();
  render(<ImageSlider images={[{ src: "a.png" }]} allowFullScreen onPress={onPress} />);
  fireEvent.press(screen.getByRole("button", { name: "1 / 1" }));
  fireEvent.press(screen.getByRole("button", { name: "Close" }));
  act(() => jest.runOnlyPendingTimers());
  expect(screen.queryByRole("button", { name: "Close" })).toBeNull();
  expect(onPress).toHaveBeenCalledTimes(1);
  jest.useRealTimers();
});
