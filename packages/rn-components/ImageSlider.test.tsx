import { act, fireEvent, render, screen } from "@testing-library/react-native";
import { ScrollView } from "react-native";

import { ImageSlider } from "./ImageSlider";

test("closing the full-screen pictures doesn't count as a press on them", () => {
  jest.useFakeTimers();
  const onPress = jest.fn();
  render(<ImageSlider images={[{ src: "a.png" }]} allowFullScreen onPress={onPress} />);
  fireEvent.press(screen.getByRole("button", { name: "1 / 1" }));
  // The small picture must stay, because the focus returns to it.
  expect(screen.getByRole("button", { name: "1 / 1" })).toBeTruthy();
  fireEvent.press(screen.getByRole("button", { name: "Close" }));
  act(() => jest.runOnlyPendingTimers());
  expect(screen.queryByRole("button", { name: "Close" })).toBeNull();
  expect(onPress).toHaveBeenCalledTimes(1);
  jest.useRealTimers();
});

test("shows the last picture if there are fewer than before", () => {
  const images = ["a.png", "b.png", "c.png"].map((src) => ({ src }));
  const { rerender } = render(<ImageSlider images={images} />);
  const settled = { nativeEvent: { contentOffset: { x: 2 } } };
  fireEvent(screen.UNSAFE_getByType(ScrollView), "momentumScrollEnd", settled);
  screen.getByText("3/3");
  rerender(<ImageSlider images={images.slice(0, 2)} />);
  screen.getByText("2/2");
  screen.getByRole("button", { name: "2 / 2" });
});
