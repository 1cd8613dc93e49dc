import {
  type GeocodeResult,
  getViewportCenter,
  isInViewport,
  parseGeocodeResult,
} from "./parsePlace";

const component = (long_name: string, ...types: string[]) => ({ long_name, types });

const result = (changes: Partial<GeocodeResult>): GeocodeResult => ({
  formatted_address: "1 Rue de Rivoli, 75001 Paris, France",
  geometry: { location: { lat: 48.86, lng: 2.34 } },
  ...changes,
});

test.each([
  [
    "a postal code before the town",
    [component("75001", "postal_code"), component("Paris", "locality", "political")],
    "Paris",
  ],
  [
    "a district of a town",
    [component("Brooklyn", "sublocality", "political"), component("New York", "locality")],
    "Brooklyn",
  ],
  ["a postal code alone", [component("75001", "postal_code")], "75001"],
  ["no parts", undefined, ""],
])("the city of an address with %s", (_, address_components, city) => {
  expect(parseGeocodeResult(result({ address_components })).city).toBe(city);
});

test.each([
  [["locality", "political"], "city"],
  [["neighborhood", "political"], "street"],
  [["establishment", "point_of_interest"], "place"],
  [["country", "political"], "country"],
  [["administrative_area_level_1", "political"], "other"],
])("%j is a %s", (types, scope) => {
  expect(parseGeocodeResult(result({ types })).scope).toBe(scope);
});

test.each([
  ["in Paris", 2.4, 2.2, 2.3, 2.9],
  ["across the 180° meridian, mostly west of it", -178, 170, 176, 160],
  ["across the 180° meridian, mostly east of it", -170, 178, -176, -160],
])("an area %s has its middle inside", (_, east, west, longitude, outside) => {
  const viewport: Parameters<typeof getViewportCenter>[0] = [
    { latitude: 10, longitude: east },
    { latitude: -20, longitude: west },
  ];
  const center = getViewportCenter(viewport);
  expect(center.latitude).toBe(-5);
  expect(center.longitude).toBeCloseTo(longitude);
  expect(isInViewport(center, viewport)).toBe(true);
  expect(isInViewport({ latitude: -5, longitude: outside }, viewport)).toBe(false);
});
