import { checkLocation } from "./devicePosition";
import { locationService } from "./sdk";

const MINUTE = 60_000;
const here = { latitude: 1, longitude: 1 };
const before = { latitude: 2, longitude: 2 };

afterEach(() => jest.restoreAllMocks());

test.each([
  ["a fix of this minute", 0.5 * MINUTE, here, before],
  ["a fresh fix rather than one of a while ago", 20 * MINUTE, here, here],
  ["the one of a while ago when there is no fresh fix", 20 * MINUTE, undefined, before],
  ["nothing rather than one of an hour ago", 60 * MINUTE, undefined, undefined],
])("the device is at %s", async (_, age, fresh, expected) => {
  jest
    .spyOn(locationService, "getLastKnownPosition")
    .mockImplementation(async ({ maxAge }) => (age <= maxAge ? before : undefined));
  jest
    .spyOn(locationService, "getCurrentPosition")
    .mockImplementation(async () => fresh ?? Promise.reject(new Error("No signal")));
  expect(await checkLocation().catch(() => undefined)).toEqual(expected);
});
