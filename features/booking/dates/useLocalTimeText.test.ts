import { appTranslator } from "@tarvik/i18n/appTranslator";
import { act, renderHook, waitFor } from "@testing-library/react-native";

import { DateTime, Settings } from "@tarvik/utils/dateTime";

import { useLocalTimeText } from "./useLocalTimeText";

const noon = DateTime.fromISO("2027-07-01T12:00:00Z");

afterEach(() => (Settings.defaultZone = "system"));

test.each([
  ["Europe/London", "Asia/Tokyo", "Local time in Tokyo"],
  ["Europe/Paris", "Europe/Madrid", undefined],
  // Arizona has no summer time.
  ["America/Denver", "America/Phoenix", "Local time in Tokyo"],
  ["America/Los_Angeles", "America/Phoenix", undefined],
])("a device in %s, a store in %s: %s", (device, store, expected) => {
  Settings.defaultZone = device;
  const { result } = renderHook(() => useLocalTimeText(noon.setZone(store), "Tokyo"));
  expect(result.current).toBe(expected);
});

test("names the city as its reader's language does", async () => {
  Settings.defaultZone = "Asia/Tokyo";
  await act(() => appTranslator.changeLanguage("pl-PL"));
  const { result } = renderHook(() => useLocalTimeText(noon.setZone("Europe/London"), "London"));
  await waitFor(() => expect(result.current).toBe("Czas lokalny: Londyn"));
  await act(() => appTranslator.changeLanguage("en-US"));
});
