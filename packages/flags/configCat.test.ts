import { disposeAllClients } from "@configcat/sdk";

import { createConfigCat } from "./configCat";

const KEY = `configcat-sdk-1/${"a".repeat(22)}/${"b".repeat(22)}`;
const SILENT = -1;
const user = { identifier: "1" };
const config = JSON.stringify({ p: { s: "salt" }, f: { feature_a: { t: 0, v: { b: true } } } });

/** The library's way to the service, which answers or hangs. */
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

/** Another run of the app, later than the age up to which a copy counts as new. */
function restart() {
  disposeAllClients();
  const later = Date.now() + 3_600_000;
  jest.spyOn(Date, "now").mockReturnValue(later);
  return createConfigCat(KEY, SILENT);
}
afterAll(disposeAllClients);

test("a service that hangs costs three seconds where there is no copy, else no time", async () => {
  jest.useFakeTimers({ doNotFake: ["Date"] });
  isHanging = true;
  const first = (await restart()).getValue("feature_a", user);
  await jest.advanceTimersByTimeAsync(3000);
  expect(await first).toBeNull();

  isHanging = false;
  expect(await (await restart()).getValue("feature_a", user)).toBe(true);

  isHanging = true;
  const settings = await restart();
  expect(await settings.getValue("feature_a", user)).toBe(true);
  expect(await settings.getAllValues(user)).toEqual({ feature_a: true });
});
