/*
 * Covers how found links reach the app's listener, and what generated links contain. Generated
 * links are parsed with `URL` again, so the expected values are the decoded ones. The readiness
 * that `deliverDeepLinks` sets belongs to the module and is never reset, so the first test needs a
 * module in which nobody has called it yet.
 */
import { Config } from "@tarvik/config/config";
import { App } from "@tarvik/utils/app";

import { deliverDeepLinks, fireFoundLink, initializeDeepLinkListener } from "./deepLinks";
import { generateDeepLink, OpenAppStore } from "./generateDeepLink";

const attributionParams = { utmSource: "share", utmCampaign: "friends", utmMedium: "app" };

test("of the links that arrive before the app can navigate, only the newest opens", () => {
  const open = jest.fn();
  initializeDeepLinkListener(open);
  fireFoundLink({ deep_link_value: "/s/location/1" });
  // There is room for one held link, so this one replaces the first.
  fireFoundLink({ deep_link_value: "/s/location/2" });
  expect(open).not.toHaveBeenCalled();

  deliverDeepLinks();
  fireFoundLink({ deep_link_value: "/s/location/3" });
  expect(open.mock.calls).toEqual([
    [{ deep_link_value: "/s/location/2" }],
    [{ deep_link_value: "/s/location/3" }],
  ]);
});

// The customer app's paths start with "/s" exactly once. "/settings" gets the prefix too, as its
// first segment merely begins with an "s". Partner paths stay as they are.
test.each([
  [App.Customer, "/confirmation/R1?friend=Ann", "/s/confirmation/R1?friend=Ann"],
  [App.Customer, "/s/confirmation/R1", "/s/confirmation/R1"],
  [App.Customer, "/settings", "/s/settings"],
  [App.Customer, undefined, "/s"],
  [App.Partner, "/bookings", "/bookings"],
])("a %s link to %s opens %s", (app, path, expected) => {
  const link = new URL(generateDeepLink({ app, path, attributionParams }));
  expect(link.searchParams.get("deep_link_value")).toBe(expected);
});

// The in-app path keeps its space and carries no campaign fields. The web address has them,
// followed by the path's own query, in which the space has become "+".
test("a link tells who sent it, and which web page opens without the app", () => {
  const attributes = {
    app: App.Customer,
    path: "/confirmation/R1?friend=Ann Lee",
    attributionParams,
    user: { id: "u1" },
  };
  const link = new URL(generateDeepLink(attributes));
  expect(link.pathname).toBe("/A49J/");
  expect([...link.searchParams]).toEqual([
    ["deep_link_value", "/s/confirmation/R1?friend=Ann Lee"],
    ["pid", "share"],
    ["c", "friends"],
    ["cuid", "u1"],
    [
      "af_web_dp",
      `${Config.apps.customer}/s/confirmation/R1` +
        "?utm_source=share&utm_campaign=friends&utm_medium=app&friend=Ann+Lee",
    ],
  ]);

  const always = generateDeepLink(attributes, { open_app_store: OpenAppStore.Always });
  expect(always).not.toMatch(/af_web_dp|af_r/);
  const never = generateDeepLink(attributes, { open_app_store: OpenAppStore.Never });
  expect(never).toContain("af_r=");
});
