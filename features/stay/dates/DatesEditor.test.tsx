import { fireEvent, render, screen } from "@testing-library/react-native";

import { getBasket, useBasket } from "@/features/booking";
import { DateTime } from "@tarvik/utils/dateTime";

import { DatesEditor } from "./DatesEditor";

const times = () => {
  const { checkIn, checkOut } = getBasket();
  return [checkIn, checkOut].map((date) => date.toFormat("dd HH:mm"));
};

beforeEach(() => {
  jest.useFakeTimers({ now: new Date(2027, 2, 4, 10, 10) });
  useBasket.getState().updateDates({
    checkIn: DateTime.fromISO("2027-03-04T10:30"),
    checkOut: DateTime.fromISO("2027-03-04T17:00"),
  });
});
afterEach(() => void jest.useRealTimers());

test.each([
  ["at once", [4, 10, 12], ["04 10:30", "04 17:00"]],
  ["an hour later", [4, 11, 10], ["04 11:30", "04 17:00"]],
  ["the next morning", [5, 9, 10], ["05 09:30", "05 17:00"]],
] as const)("a stay saved %s is a whole one", (...row) => {
  const [, [day, hour, minute], expected] = row;
  render(<DatesEditor onDone={() => {}} />);
  jest.setSystemTime(new Date(2027, 2, day, hour, minute));
  fireEvent.press(screen.getByText("Save"));
  expect(times()).toEqual(expected);
});
