/*
 * Runs the real ConfigCat library against a fake `XMLHttpRequest` that either answers at once or
 * never. The one test starts the app three times, and each start finds what the earlier ones have
 * stored.
 */
import { disposeAllClients } from "@configcat/sdk";

import { createConfigCat } from "./configCat";

const KEY = `configcat-sdk-1/${"a".repeat(22)}/${"b".repeat(22)}`;
const SILENT = -1;
const user = { identifier: "1" };
const config = JSON.stringify({ p: { s: "salt" }, f: { feature_a: { t: 0, v: { b: true } } } });

/**
 * Whether the service hangs instead of answering. The library sends its requests through the class
 * below.
 */
let isHanging = false;
class Service {
  readyState = 4;
  status = 200;
  responseText = config;
  onreadystatechange = () => {};
  onabort = () => {};
  open() {}
  getResponseHeader = () => null;
  send = () => void (isHanging || this.onreadystatechange());
  abort = () => this.onabort();
}
Object.assign(globalThis, { XMLHttpRequest: Service });

/** Starts the app again, after its stored settings have become out of date. */
function restart() {
  disposeAllClients();
  // An hour is far beyond the five minutes for which stored settings count as fresh. The mocked
  // clock stays there, so each restart adds another hour.
  const later = Date.now() + 3_600_000;
  jest.spyOn(Date, "now").mockReturnValue(later);
  return createConfigCat(KEY, SILENT);
}
afterAll(disposeAllClients);

test("if the service hangs, only a start without stored settings waits for it", async () => {
  jest.useFakeTimers({ doNotFake: ["Date"] });
  isHanging = true;
  const first = (await restart()).getValue("feature_a", user);
  // This is as long as a first start waits before it falls back to null.
  await jest.advanceTimersByTimeAsync(3000);
  expect(await first).toBeNull();

  isHanging = false;
  expect(await (await restart()).getValue("feature_a", user)).toBe(true);

  // No timer is advanced from here on, so these reads can finish only if they don't wait for the
  // service.
  isHanging = true;
  const settings = await restart();
  expect(await settings.getValue("feature_a", user)).toBe(true);
  expect(await settings.getAllValues(user)).toEqual({ feature_a: true });
});
