import { renderHook } from "@testing-library/react-native";

import { IcuTranslatorProvider } from "@tarvik/i18n/icuTranslator";

import { DateTime, Settings } from "./dateTime";
import { useFormattedTimeUntilDate } from "./useFormattedTimeUntilDate";

beforeAll(() => {
  Settings.defaultZone = "Europe/Berlin";
  const now = DateTime.fromISO("2026-03-25T14:00").toMillis();
  Settings.now = () => now;
});
afterAll(() => {
  Settings.now = () => Date.now();
});

test.each([
  ["2026-03-25T16:30", /^Today at 4:30\sPM$/],
  ["2026-03-26T23:59", /^Tomorrow at 11:59\sPM$/],
  ["2026-03-31T23:59", /^Tuesday at 11:59\sPM$/],
  ["2026-04-01T00:00", /^4\/1\/2026 at 12:00\sAM$/],
  ["2026-03-23T09:00", /^Monday at 9:00\sAM$/],
])("%s reads %s", (text, expected) => {
  const { result } = renderHook(() => useFormattedTimeUntilDate(DateTime.fromISO(text)), {
    wrapper: IcuTranslatorProvider,
  });
  expect(result.current).toMatch(expected);
});
