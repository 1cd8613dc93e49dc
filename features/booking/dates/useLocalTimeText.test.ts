import { renderHook } from "@testing-library/react-native";

import { DateTime, Settings } from "@tarvik/utils/dateTime";

import { useLocalTimeText } from "./useLocalTimeText";

const noon = DateTime.fromISO("2027-07-01T12:00:00Z");

afterEach(() => (Settings.defaultZone = "system"));

test.each([
  ["Europe/London", "Asia/Tokyo", "Local time in Tokyo"],
  ["Europe/Paris", "Europe/Madrid", undefined],
  // Arizona keeps to winter time.
  ["America/Denver", "America/Phoenix", "Local time in Tokyo"],
  ["America/Los_Angeles", "America/Phoenix", undefined],
])("a device in %s, a store in %s: %s", (device, store, expected) => {
  Settings.defaultZone = device;
  const { result } = renderHook(() => useLocalTimeText(noon.setZone(store), "Tokyo"));
  expect(result.current).toBe(expected);
});
