import AsyncStorage from "@react-native-async-storage/async-storage";

import { Persistency } from "./persistency";

const now = Date.UTC(2026, 0, 1);
const expiring = (milliseconds: number) => ({ toMillis: () => now + milliseconds });

beforeEach(async () => {
  jest.spyOn(Date, "now").mockReturnValue(now);
  await AsyncStorage.clear();
});

test.each([
  ["without expiry", { value: "abc" }, '{"value":"abc"}', "abc"],
  [
    "not expired",
    { value: "abc", expires: expiring(1) },
    `{"value":"abc","expires":${now + 1}}`,
    "abc",
  ],
  [
    "expiring now",
    { value: "abc", expires: expiring(0) },
    `{"value":"abc","expires":${now}}`,
    null,
  ],
  ["for a domain", { value: "abc", domain: ".x.test", path: "/" }, '{"value":"abc"}', "abc"],
])("a cookie %s", async (_, cookie, stored, read) => {
  await Persistency.setCookie({ key: "coupon", ...cookie });
  expect(await Persistency.getItem("coupon")).toBe(stored);
  expect(await Persistency.getCookie("coupon")).toBe(read);
  expect(await Persistency.getItem("coupon")).toBe(read && stored);
});

test("a missing cookie is null, an unreadable one fails", async () => {
  expect(await Persistency.getCookie("coupon")).toBeNull();
  await Persistency.setItem("coupon", "abc");
  await expect(Persistency.getCookie("coupon")).rejects.toThrow(SyntaxError);
});

test("a clean-up keeps what no customer can do without", async () => {
  const kept = [
    "reservation_nonces",
    "unfinished_bookings",
    "LOCKER_VISITS",
    "messenger_device_id",
  ];
  for (const key of [...kept, "AUTH_TOKEN_KEY", "useSearch"]) await Persistency.setItem(key, "{}");
  await Persistency.cleanUp(["useSearch"]);
  expect((await Persistency.getAllKeys()).sort()).toEqual([...kept, "useSearch"].sort());
});

test("clear spares the named keys only", async () => {
  await Persistency.setItem("useKioskStore", "{}");
  await Persistency.setItem("AUTH_TOKEN_KEY", "secret");
  await Persistency.setItem("coupon", "abc");
  expect((await Persistency.getAllKeys()).sort()).toEqual([
    "AUTH_TOKEN_KEY",
    "coupon",
    "useKioskStore",
  ]);
  await Persistency.clear(["useKioskStore"]);
  expect(await Persistency.getAllKeys()).toEqual(["useKioskStore"]);
});
