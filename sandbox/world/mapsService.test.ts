/*
 * Checks the answers to typed text, ids, addresses and positions against the same data that the
 * service uses, without mocks. The table covers missing accents, unfinished words and
 * misspellings, and the later tests feed the result of one call into the next. Names and
 * coordinates are literal, so a change to the place data can fail these tests just like a change
 * to the search.
 */
import { geocode, placeAutocomplete } from "./mapsService";

const firstPrediction = (input: string) =>
  placeAutocomplete({ input }).predictions[0]?.structured_formatting;

test.each([
  ["kings cross", "King's Cross Station", "London, UK"],
  ["sacre coeur", "Sacré-Cœur", "Paris, France"],
  ["München", "Munich", "Germany"],
  ["gare nord par", "Gare du Nord", "Paris, France"],
  ["picadily circ", "Piccadilly Circus", "London, UK"],
  ["Colloseum", "Colosseum", "Rome, Italy"],
  ["東京", "Tokyo", "Japan"],
  ["new york", "New York", "NY, USA"],
  ["London, GB", "London", "UK"],
])("typing %s suggests %s", (input, title, subtitle) => {
  expect(firstPrediction(input)).toEqual({ main_text: title, secondary_text: subtitle });
});

test("a suggestion can be looked up by its id and by its address", () => {
  const [prediction] = placeAutocomplete({ input: "colosseum" }).predictions;
  const [place] = geocode({ place_id: prediction?.place_id }).results;

  expect(place?.geometry.location).toEqual({ lat: 41.8902, lng: 12.4922 });
  expect(geocode({ address: place?.formatted_address }).results[0]).toEqual(place);
});

test("a position gets the street there and the city around it", () => {
  const { results } = geocode({ latlng: "48.8810,2.3560" });

  // The street comes first and carries the requested position instead of its own, which the next
  // check relies on.
  expect(results.map(({ types }) => types[0])).toEqual(["route", "locality"]);
  expect(results[0]?.geometry.location).toEqual({ lat: 48.881, lng: 2.356 });
});

test("an unknown place and an invalid request get different answers", () => {
  expect(geocode({ address: "Atlantis" })).toEqual({ status: "ZERO_RESULTS", results: [] });
  // A readable position with nothing nearby is an empty result, while "here" contains no numbers
  // and is refused.
  expect(geocode({ latlng: "0,0" }).status).toBe("ZERO_RESULTS");
  expect(geocode({ latlng: "here" }).status).toBe("INVALID_REQUEST");
  expect(geocode({}).status).toBe("INVALID_REQUEST");
});
