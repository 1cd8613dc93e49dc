const types = ["locality", "political"];
const refused = { status: "REQUEST_DENIED", error_message: "You're calling a legacy API" };

/** The newer service's replies, in the form that its maker describes. */
const newer: Record<string, object> = {
  "/v1/places:autocomplete": {
    suggestions: [
      {
        placePrediction: {
          placeId: "kgx",
          structuredFormat: { mainText: { text: "King's Cross" }, secondaryText: { text: "UK" } },
          types,
        },
      },
    ],
  },
  "/v1/places:searchText": {
    places: [
      {
        id: "kgx",
        displayName: { text: "King's Cross", languageCode: "en" },
        formattedAddress: "UK",
        location: { latitude: 51.5, longitude: -0.1 },
        types,
      },
    ],
  },
  "/v1/places/kgx": {
    addressComponents: [
      { longText: "9", shortText: "9", types: ["street_number"] },
      { longText: "Euston Road", shortText: "Euston Rd", types: ["route"] },
      { longText: "N1 9AL", shortText: "N1 9AL", types: ["postal_code"] },
    ],
    regularOpeningHours: {
      periods: [{ open: { day: 0, hour: 9, minute: 5 }, close: { day: 0, hour: 17, minute: 30 } }],
    },
  },
};

let asked: string[];
let isKeyWrong: boolean;
let GooglePlace: (typeof import("./googlePlace"))["GooglePlace"];

beforeEach(async () => {
  asked = [];
  isKeyWrong = false;
  jest.spyOn(console, "error").mockImplementation(() => {});
  jest.spyOn(globalThis, "fetch").mockImplementation(async (address, init) => {
    const { host, pathname } = new URL(String(address));
    asked.push(host.split(".")[0] + pathname);
    const headers = new Headers(init?.headers);
    // Without a mask, the newer service refuses everything but suggestions.
    const isAsked = headers.has("x-goog-fieldmask") || pathname.endsWith(":autocomplete");
    const isAnswered = pathname in newer && isAsked && headers.get("x-goog-api-key") === "key";
    if (pathname.startsWith("/v1/")) {
      const isOk = isAnswered && !isKeyWrong;
      return { ok: isOk, status: isOk ? 200 : 400, json: async () => newer[pathname] } as Response;
    }
    return { ok: true, json: async () => refused } as Response;
  });
  // What the client has learnt would last until the next test.
  jest.resetModules();
  (await import("@tarvik/config/config")).loadConfig("PRODUCTION");
  ({ GooglePlace } = await import("./googlePlace"));
});
afterEach(() => jest.restoreAllMocks());

const place = { id: "kgx", title: "King's Cross", subtitle: "UK", type: "locality" };

test("a new cloud project, which is refused the older place service, gets the newer one", async () => {
  const english = new GooglePlace("key");
  expect(await english.getPlacesPrediction("King")).toEqual([place]);
  expect(await english.searchByText("King")).toEqual([place]);
  // Another language makes another client.
  expect(await new GooglePlace("key", "de").getPlaceDetailsFromPlaceId("kgx")).toEqual({
    openingHours: [{ dayOfWeek: 6, openTime: "09:05:00", closeTime: "17:30:00" }],
    zip: "N1 9AL",
    address: "Euston Road 9",
  });
  expect(asked).toEqual([
    "maps/maps/api/place/autocomplete/json",
    "places/v1/places:autocomplete",
    "places/v1/places:searchText",
    "places/v1/places/kgx",
  ]);
});

test("a key that both services refuse fails, and the older one stays the first that is asked", async () => {
  isKeyWrong = true;
  const client = new GooglePlace("key");
  for (let tries = 0; tries < 2; tries++) {
    await expect(client.getPlacesPrediction("King")).rejects.toMatchObject({
      name: "PlaceServiceError",
    });
  }
  await expect(client.getGeocodingFromAddress("King")).rejects.toThrow("REQUEST_DENIED");
  const paths = ["maps/maps/api/place/autocomplete/json", "places/v1/places:autocomplete"];
  expect(asked).toEqual([...paths, ...paths, "maps/maps/api/geocode/json"]);
});
