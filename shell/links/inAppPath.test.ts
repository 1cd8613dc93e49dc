import { Linking } from "react-native";
import { router } from "expo-router";

import { getAnonymousId } from "@tarvik/analytics/anonymousId";
import { Config } from "@tarvik/config/config";
import { Persistency } from "@tarvik/storage/persistency";

import { repairPath } from "../redirects/NotFound";
import { adoptAnonymousId } from "./adoptAnonymousId";
import { followLink } from "./attributionLinks";
import { redirectSystemPath } from "./incomingPath";
import { toInAppPath } from "./inAppPath";

jest.mock("expo-router", () => ({ router: { replace: jest.fn(), push: jest.fn() } }));
beforeEach(() => jest.spyOn(console, "error").mockImplementation());

const own = Config.apps.customer;

const hostile = [
  "//evil.example",
  "/\\evil.example",
  "\\\\evil.example",
  "/\t/evil.example",
  "\n//evil.example",
  " //evil.example",
  "/..//evil.example",
  "https://evil.example/s",
  `https://${new URL(own).host}@evil.example/s`,
  `https://${new URL(own).host}.evil.example/s`,
  `${own}//evil.example`,
  "tarvik:////evil.example",
  "javascript:alert(1)",
  "intent://evil.example#Intent;scheme=https;end",
  "evil.example",
  "",
  { pathname: "/s" },
  ["/s"],
  42,
  null,
  undefined,
];

test.each(hostile)("%j leads nowhere", (address) => {
  expect(toInAppPath(address)).toBeUndefined();
  followLink({ deep_link_value: address as string });
  expect(router.replace).not.toHaveBeenCalled();
  expect(router.push).not.toHaveBeenCalled();
});

test.each([
  ["/s/location/1?coupon=X", "/s/location/1?coupon=X"],
  ["/s?next=https://evil.example//", "/s?next=https://evil.example//"],
  [`${own}/de/s/location/1?coupon=X`, "/de/s/location/1?coupon=X"],
  ["tarvik://s/location/1?coupon=X", "/s/location/1?coupon=X"],
  ["tarvik:///s/location/1", "/s/location/1"],
])("%s opens %s", (address, path) => expect(toInAppPath(address)).toBe(path));

test.each([
  ["/s/location/1", {}, "/de/s/location/1"],
  ["/s", {}, "/de/s"],
  ["/s-and-more", {}, undefined],
  ["/[language]/s/location/[locationId]", { locationId: "1" }, "/de/s/location/1"],
  ["/[language]/s/location/[locationId]", {}, undefined],
  ["/s/location/[locationId]", { locationId: "a/b?c#d" }, "/s/location/a%2Fb%3Fc%23d"],
  ["/[a]/evil.example", { a: "" }, undefined],
  ["[a]evil.example", { a: "//" }, undefined],
  ["/[a]", { a: "/evil.example" }, "/%2Fevil.example"],
])("the unknown path %s with %j means %s", (path, params, meant) => {
  expect(repairPath(path, { ...params, language: "de" }, "de")).toBe(meant);
});

test.each([
  `${own}/s/paypal/success?ba_token=1`,
  `${own}/s/paypal/cancel`,
  `${own}/s/paypal://onetouch/v1/success?token=1`,
  "tarvik://onetouch/v1/cancel",
])("PayPal's way back, %s, opens no other screen", async (path) => {
  expect(await redirectSystemPath({ path, initial: false })).toBeNull();
  expect(await redirectSystemPath({ path, initial: true })).toBe("/");
});

test.each([
  ["soon", "tarvik:///last-page", 10, "/de/s/login?codeSentTo=a"],
  ["from PayPal's page", `${own}/s/paypal/success?ba_token=1`, 10, "/de/s/login?codeSentTo=a"],
  ["the next morning", "tarvik:///last-page", 600, "/"],
])(
  "people who come back %s after the system has ended the app",
  async (_, link, minutes, found) => {
    jest.spyOn(Linking, "getInitialURL").mockResolvedValue(link);
    const leftAt = Date.now() - minutes * 60_000;
    const page = JSON.stringify({ path: "/de/s/login?codeSentTo=a", leftAt });
    await Persistency.setItem("last_page", page);
    const open = () => redirectSystemPath({ path: link, initial: true });
    expect(await open()).toBe(found);
    // The page itself may have crashed the app, so it opens only once.
    expect(await open()).toBe("/");
  },
);

test("a link's visitor id is taken over only if a header can hold it", async () => {
  await adoptAnonymousId("user-1");
  for (const id of ["", "a b", "a\nb", "漢", "x".repeat(129), ["user-2"], undefined]) {
    await adoptAnonymousId(id);
  }
  expect(getAnonymousId()).toBe("user-1");
});
