import { DateTime } from "@tarvik/utils/dateTime";
import { fireEvent, render, screen } from "@testing-library/react-native";
import { createRef } from "react";

import { DateTimePicker, type DateTimePickerHandle } from ".";

const day = DateTime.now().plus({ months: 1 }).startOf("month");
const strings = { startTimeLabel: "Drop-off", endTimeLabel: "Pick-up", submitButton: "Apply" };

function setup(props = {}) {
  const ref = createRef<DateTimePickerHandle>();
  const picker = (changes = {}) => (
    <DateTimePicker
      ref={ref}
      initialStartDate={day.set({ hour: 9, minute: 10 })}
      initialEndDate={day.set({ hour: 18 })}
      strings={strings}
      {...props}
      {...changes}
    />
  );
  const { rerender } = render(picker());
  return {
    change: (changes: object) => rerender(picker(changes)),
    times: () =>
      Object.values(ref.current!.getDateTimes()).map((time) => time.toFormat("d. HH:mm")),
  };
}

const tapDay = (number: number) => fireEvent.press(screen.getByText(String(number)));

it("starts with times that the lists offer", () => {
  expect(setup().times()).toEqual(["1. 09:30", "1. 18:00"]);
});

it("returns to the chosen pick-up time after a day on which the store closes early", () => {
  const { change, times } = setup();
  change({ maxEndTime: 13 });
  expect(times()).toEqual(["1. 09:30", "1. 13:00"]);
  change({ maxEndTime: 20 });
  expect(times()).toEqual(["1. 09:30", "1. 18:00"]);
});

it("reports each change of days and applies the whole stay", () => {
  const onDatesUpdated = jest.fn();
  const onApply = jest.fn();
  const { times } = setup({ onDatesUpdated, onApply });
  tapDay(10);
  tapDay(12);
  expect(times()).toEqual(["10. 09:30", "12. 18:00"]);
  expect(onDatesUpdated.mock.lastCall.map((date: DateTime) => date.day)).toEqual([10, 12]);

  fireEvent.press(screen.getByText("Apply"));
  expect(onApply.mock.lastCall.map((date: DateTime) => date.toFormat("d. HH:mm"))).toEqual(times());
});

it("ignores days that the caller doesn't allow", () => {
  const { times } = setup({ isDateDisabled: (date: DateTime) => date.day === 10 });
  tapDay(10);
  expect(times()).toEqual(["1. 09:30", "1. 18:00"]);
});
