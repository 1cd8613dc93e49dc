import { getCalendars } from "expo-localization";

import { Datadog } from "@tarvik/datadog/datadog";

import { DateTime } from "./dateTime";
import { getDateInTimezone, setDefaultTimezone } from "./timezone";

jest.mock("expo-localization", () => ({ getCalendars: jest.fn() }));

test.each([
  [[{ timeZone: "Asia/Tokyo" }], "Asia/Tokyo"],
  [[], new Intl.DateTimeFormat().resolvedOptions().timeZone],
  [[{ timeZone: "Mars/Base" }], new Intl.DateTimeFormat().resolvedOptions().timeZone],
])("with the calendars %j dates are read in %s", (calendars, expected) => {
  jest.mocked(getCalendars).mockReturnValue(calendars as ReturnType<typeof getCalendars>);
  expect(setDefaultTimezone()).toBe(expected);
  expect(DateTime.now().zoneName).toBe(expected);
});

test("a date keeps its instant, and an unknown zone is reported once", () => {
  const addError = jest.spyOn(Datadog, "addError").mockResolvedValue();
  expect(getDateInTimezone("2026-03-28T10:00:00Z", "Asia/Tokyo").hour).toBe(19);
  expect(getDateInTimezone("soon", "Mars/Base").isValid).toBe(false);
  expect(addError).not.toHaveBeenCalled();
  expect(getDateInTimezone("2026-03-28T10:00:00Z", "Mars/Base").isValid).toBe(false);
  expect(getDateInTimezone("2026-03-29T10:00:00Z", "Mars/Base").isValid).toBe(false);
  expect(addError).toHaveBeenCalledTimes(1);
});
