import {
  createExternalReviews,
  getExternalReviewConfig,
  getReviewDestination,
  type ReviewedStore,
} from "./reviewDestination";

const pages = createExternalReviews({
  gmbHost: "google.example",
  trustpilotDomain: "pilot.example",
  appStoreHost: "apps.example",
  playStoreHost: "play.example",
  companyDomain: "tarvik.example",
  appStoreId: "42",
  androidId: "example.tarvik",
});
const own: ReviewedStore = { gmbLocationPlaceId: "a b" };
const main: ReviewedStore = { city: { mainStore: { gmbLocationPlaceId: "main" } } };
const none: ReviewedStore = {};

test.each([
  [3, own, "trustpilot", "", "in_app", undefined],
  [undefined, own, "trustpilot", "", "in_app", undefined],
  [5, own, "in_app", "in_app", "in_app", undefined],
  [5, own, "play_store", "in_app", "play_store", pages.playStoreUrl],
  [5, own, "app_store", "", "app_store", pages.appStoreUrl],
  [4, own, "play_store", "", "gmb", "https://google.example/local/writereview?placeid=a%20b"],
  [4, main, "trustpilot", "", "gmb", "https://google.example/local/writereview?placeid=main"],
  [4, none, "trustpilot", "", "trustpilot", "https://us.pilot.example/evaluate/tarvik.example"],
  [5, none, "gmb", "", "in_app", undefined],
  [5, undefined, "trustpilot", "", "in_app", undefined],
])(
  "%p stars for %j, with %p and %p, lead to %s",
  (rating, store, routing, emailDestination, destination, url) => {
    const settings = { routing, emailDestination, useExternalGmb: false, trustpilotLanguage: "US" };
    const chosen = getReviewDestination(rating, store, settings, pages);
    expect([chosen.destination, chosen.url]).toEqual([destination, url]);
  },
);

test("an app store that doesn't have the app gets no reviews", () => {
  const missing = { ...pages, appStoreUrl: "", playStoreUrl: "" };
  for (const routing of ["app_store", "play_store"]) {
    const settings = { routing, useExternalGmb: false, trustpilotLanguage: "US" };
    const ask = { ...settings, emailDestination: "in_app" };
    expect(getReviewDestination(5, own, ask, missing)).toEqual({ destination: "in_app" });
  }
});

it("prefers a store's own Google page, and takes its city's only if the setting asks for it", () => {
  const ask = (store: ReviewedStore, reviewPlatform: string) =>
    getExternalReviewConfig({
      pages,
      store,
      reviewPlatform,
      useExternalGmb: true,
      trustpilotLanguage: "US",
    });
  expect(ask({ ...own, gmbExternalId: "x" }, "trustpilot")).toMatchObject({
    gmbSource: "store",
    url: pages.gmbUrl("x"),
  });
  expect(ask(main, "gmb")).toMatchObject({ gmbSource: "main-city-store" });
  expect(ask(main, "trustpilot")).toMatchObject({ platform: "trustpilot" });
  expect(ask(none, "gmb")).toMatchObject({ platform: "trustpilot" });
});
