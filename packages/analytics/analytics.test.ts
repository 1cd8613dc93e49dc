import { renderHook } from "@testing-library/react-native";

import { Analytics, createAnalytics } from "./analytics";
import { getPlatformProperties } from "./getPlatformProperties";
import { useRecordedEvents } from "./recordedEvents";
import { useTrackOnce } from "./useTrackOnce";

const load = () => import("./sdk");
const sent = () =>
  useRecordedEvents
    .getState()
    .events.map((event) => event.name ?? event.properties?.step ?? event.type)
    .reverse();
const settled = () => new Promise((resolve) => setTimeout(resolve, 0));

beforeEach(() => useRecordedEvents.getState().clear());

test("calls before set-up are sent after the first identify, identities first", async () => {
  const analytics = createAnalytics(load);
  analytics.track("Tracked");
  analytics.screen("Search");
  void analytics.identify(undefined, { step: "first" });
  void analytics.identify(undefined, { step: "second" });
  analytics.track("");

  await analytics.setup({});
  expect(analytics.isSetup()).toBe(false);

  await analytics.setup({ writeKey: "key", anonymousId: "a1" });
  await analytics.setup({ writeKey: "other", anonymousId: "a2" });
  expect(sent()).toEqual(["Loaded Segment"]);

  await analytics.identify("u1", { step: "third" });
  expect(sent()).toEqual(["Loaded Segment", "third", "second", "first", "Tracked", "Search"]);
  expect(await analytics.getAnonymousId()).toBe("a1");
});

test("without consent, only a limited number of calls is kept", async () => {
  const analytics = createAnalytics(load);
  for (let count = 0; count < 1000; count += 1) analytics.track("Waiting");
  await analytics.setup({ writeKey: "key" });
  await analytics.identify();
  expect(sent().filter((name) => name === "Waiting")).toHaveLength(200);
});

test("calls made while the service's code loads are not held back", async () => {
  const analytics = createAnalytics(load);
  void analytics.setup({ writeKey: "key" });
  analytics.track("Early");
  await analytics.identify("u1", { step: "identified" });
  expect(sent()).toEqual(["Loaded Segment", "Early", "identified"]);
});

test("code that fails to load costs no event and can be loaded again", async () => {
  const warn = jest.spyOn(console, "warn").mockImplementation();
  const loadSdk = jest.fn(load).mockRejectedValueOnce(new Error("offline"));
  const analytics = createAnalytics(loadSdk);
  const firstTry = analytics.setup({ writeKey: "key" });
  analytics.track("Kept");
  await firstTry;
  await settled();

  await analytics.setup({ writeKey: "key" });
  await analytics.identify();
  expect(sent()).toEqual(["Loaded Segment", "identify", "Kept"]);
  warn.mockRestore();
});

test.each([
  ["/en/s/confirmation/R1?nonce=abc&utm_source=mail", "/en/s/confirmation/R1?utm_source=mail"],
  ["tarvik://login?accessToken=abc&refreshToken=def", "tarvik://login"],
  ["https://tarvik.example/s#code=123456", "https://tarvik.example/s"],
  ["Where is it? code=1", "Where is it? code=1"],
])("records the address %s as %s", async (url, recorded) => {
  const analytics = createAnalytics(load);
  await analytics.setup({ writeKey: "key" });
  analytics.track("Push Notification Opened", { url, foreground: false });
  await settled();
  expect(useRecordedEvents.getState().events[0]?.properties).toEqual({
    url: recorded,
    foreground: false,
  });
});

test("a component records its event once, as soon as its condition holds", () => {
  const track = jest.spyOn(Analytics, "track").mockReturnValue();
  const { rerender } = renderHook(useTrackOnce, {
    initialProps: { eventName: "Seen", predicate: false },
  });
  expect(track).not.toHaveBeenCalled();
  for (const place of ["top", "foot"]) {
    rerender({ eventName: "Seen", predicate: true, metadata: { place } });
  }
  expect(track.mock.calls).toEqual([["Seen", { place: "top" }]]);
});

test.each([
  [767, "Mobile"],
  [768, "Tablet"],
  [1024, "Desktop"],
])("a screen %d wide is one of kind %s", (width, screenType) => {
  Object.assign(globalThis, { screen: { width, height: 800 }, innerWidth: 500, innerHeight: 700 });
  expect(getPlatformProperties("customer")).toEqual({
    app_name: "customer",
    screenHeight: 800,
    screenWidth: width,
    screenType,
    windowHeight: 700,
    windowWidth: 500,
  });
});
