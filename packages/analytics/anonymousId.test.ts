import AsyncStorage from "@react-native-async-storage/async-storage";

let app: typeof import("./anonymousId");

/** Loads everything anew, as a start of the app does; the device's storage stays. */
function start() {
  jest.resetModules();
  jest.doMock("@react-native-async-storage/async-storage", () => AsyncStorage);
  app = jest.requireActual("./anonymousId");
}

beforeEach(() => AsyncStorage.clear());

test("a first start makes an id that the next start reports again", async () => {
  start();
  const first = await app.restoreAnonymousId();
  expect(first).toMatch(/^[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/);

  start();
  expect(app.getAnonymousId()).not.toBe(first);
  expect(await app.restoreAnonymousId()).toBe(first);
});

test("an id from a link wins over the kept one, also while that is still being read", async () => {
  start();
  await app.restoreAnonymousId();

  start();
  app.useAnonymousId.getState().setAnonymousId("from-link");
  expect(await app.restoreAnonymousId()).toBe("from-link");

  start();
  expect(await app.restoreAnonymousId()).toBe("from-link");
});
