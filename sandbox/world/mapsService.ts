/*
 * Answers map queries from one list of entries, which is built on loading from the city guides,
 * the places and the world cities. Typed text is folded, scored against each entry and sorted, and
 * its spelling is corrected only if that finds nothing. Ids are looked up in a map over the same
 * list, and positions are answered by distance. Because all queries share the list, an id from a
 * suggestion also works for geocoding and details. The constants that build the list have to be
 * declared above it.
 */
import type { PlaceKind } from "./cityGuides";
import { cityGuides } from "./cityGuides";
import { type Place, PLACES, slug } from "./places";
import { distanceInMetres } from "./searchNearby";
import type {
  AddressComponent,
  AutocompleteBody,
  Coordinates,
  GeocodeBody,
  GeocodeResult,
  MapsQuery,
  PlaceDetailsBody,
  TextSearchBody,
} from "./types";
import { WORLD_CITIES } from "./worldCities";

/** What the maps service knows: a country, a city, a street, or a place in a city. */
type Entry = {
  /**
   * Unique in the final list: `city-` or `country-` with a slug or code, the id of a place, or
   * that id with the slug of a street.
   */
  id: string;
  name: string;
  nameJa: string | null;
  /** City and country, as the second line of a suggestion shows them. */
  region: string;
  formattedAddress: string;
  components: AddressComponent[];
  /**
   * These also steer the code: `route` sets the location type, `locality` marks towns for a search
   * by position, and `museum` adds opening hours.
   */
  types: string[];
  coordinates: Coordinates;
  /** The distance from the middle to the edges of a map that shows this place, in metres. */
  reach: number;
  /** The names of the place itself, in the form that `fold` makes for comparison. */
  names: string[];
  /** Everything else that a query may mention, such as the city. */
  context: string;
  /** Better known places come first. */
  weight: number;
};

const MOST_PREDICTIONS = 5;
/**
 * Doubles as the mark of a street: `findAround` picks its candidates by this exact reach, so
 * another kind of entry with a reach of 300 would be returned as a street.
 */
const STREET_REACH = 300;
const METRES_PER_DEGREE = 111_195;

/** Makes texts comparable: people also type "sacre coeur" for "Sacré-Cœur". */
const fold = (text: string) =>
  text
    .normalize("NFKD")
    .replace(/\p{M}/gu, "")
    .toLowerCase()
    .replace(/ł/g, "l")
    .replace(/ß/g, "ss")
    .replace(/œ/g, "oe")
    .replace(/['’.]/g, "")
    .replace(/[^\p{L}\p{N}]+/gu, " ")
    .trim();

const typesByKind: Record<PlaceKind, string[]> = {
  airport: ["airport", "point_of_interest", "establishment"],
  bus: ["bus_station", "transit_station", "point_of_interest", "establishment"],
  district: ["neighborhood", "political"],
  market: ["tourist_attraction", "point_of_interest", "establishment"],
  museum: ["museum", "tourist_attraction", "point_of_interest", "establishment"],
  park: ["park", "tourist_attraction", "point_of_interest", "establishment"],
  sight: ["tourist_attraction", "point_of_interest", "establishment"],
  square: ["tourist_attraction", "point_of_interest", "establishment"],
  stadium: ["stadium", "point_of_interest", "establishment"],
  station: ["train_station", "transit_station", "point_of_interest", "establishment"],
};

/**
 * Kinds that are not listed get 2. Cities get 10 or 5, countries 1 and streets 0. All weights stay
 * below the 20 points for a matched word, so they only decide between otherwise equal matches.
 */
const weightByKind: Partial<Record<PlaceKind, number>> = { station: 4, airport: 3, sight: 3 };

/**
 * `of` throws a RangeError for a malformed code. As the entries are built on loading, one such
 * code in the data would stop the module from loading.
 */
const countryNames = new Intl.DisplayNames("en", { type: "region" });
/**
 * Only the text of addresses is shortened. The address component keeps the code, so its short name
 * is "GB" where the address says "UK".
 */
const shortCountries: Record<string, string> = { GB: "UK", US: "USA" };

/**
 * The short name has to stay the upper-case code, because `placeAutocomplete` compares it with the
 * requested region.
 */
function countryComponent(country: string): AddressComponent {
  return {
    long_name: countryNames.of(country) ?? country,
    short_name: country,
    types: ["country", "political"],
  };
}

function component(name: string, ...types: string[]): AddressComponent {
  return { long_name: name, short_name: name, types };
}

/** Returns the name of a country as addresses contain it. */
export const countryText = (country: string) =>
  shortCountries[country] ?? countryNames.of(country) ?? country;

type CityFacts = {
  name: string;
  nameJa: string | null;
  country: string;
  state: string | null;
  coordinates: Coordinates;
  aliases: string[];
  hasStores: boolean;
};

function cityEntry(city: CityFacts): Entry {
  // A missing state is left out: New York gets "NY, USA", but London just "UK". The context below
  // adds the full country name and the code, so "London, GB" matches too.
  const region = [city.state, countryText(city.country)].filter(Boolean).join(", ");
  return {
    id: `city-${slug(city.name)}`,
    name: city.name,
    nameJa: city.nameJa,
    region,
    formattedAddress: `${city.name}, ${region}`,
    components: [
      component(city.name, "locality", "political"),
      ...(city.state ? [component(city.state, "administrative_area_level_1", "political")] : []),
      countryComponent(city.country),
    ],
    types: ["locality", "political"],
    coordinates: city.coordinates,
    reach: 9_000,
    names: [city.name, city.nameJa ?? "", ...city.aliases].map(fold).filter(Boolean),
    context: fold([region, countryNames.of(city.country), city.country].join(" ")),
    weight: city.hasStores ? 10 : 5,
  };
}

const nearbyCities: CityFacts[] = cityGuides.map((guide) => ({
  ...guide,
  coordinates: { latitude: guide.coordinates[0], longitude: guide.coordinates[1] },
  hasStores: true,
}));

const otherCities: CityFacts[] = WORLD_CITIES.map((city) => ({
  ...city,
  nameJa: null,
  state: null,
  hasStores: false,
}));

/** Returns a town with its postal code: "London N1 9AL", but "75010 Paris". */
function townLine({ guide, zipCode }: Place): string {
  const isZipLast = ["AU", "GB", "JP", "KR", "US"].includes(guide.country);
  const town = guide.state ? `${guide.name}, ${guide.state}` : guide.name;
  return isZipLast ? `${town} ${zipCode}` : `${zipCode} ${town}`;
}

function placeComponents(place: Place): AddressComponent[] {
  const { guide, zipCode } = place;
  return [
    component(guide.name, "locality", "political"),
    ...(guide.state ? [component(guide.state, "administrative_area_level_1", "political")] : []),
    countryComponent(guide.country),
    component(zipCode, "postal_code"),
  ];
}

/**
 * The city goes into the context, not into the names. So "gare nord par" scores two words for the
 * Gare du Nord and finds the third in "paris", while a query for just the city ranks its places by
 * weight.
 */
function placeEntry(place: Place): Entry {
  const { guide } = place;
  const types = typesByKind[place.kind];
  const country = countryText(guide.country);
  return {
    id: place.id,
    name: place.name,
    nameJa: place.nameJa,
    region: `${guide.name}, ${country}`,
    formattedAddress: `${place.name}, ${townLine(place)}, ${country}`,
    components: [component(place.name, ...types), ...placeComponents(place)],
    types,
    coordinates: place.coordinates,
    reach: place.kind === "airport" ? 3_000 : place.kind === "district" ? 900 : 450,
    // "King's Cross" also means the station.
    names: [place.name, place.name.replace(/ (Station|Airport)$/, ""), place.nameJa].map(fold),
    context: fold([guide.name, guide.nameJa, ...guide.aliases, country].join(" ")),
    weight: weightByKind[place.kind] ?? 2,
  };
}

/** Spreads the streets of a place around it. That is exact enough to look for a shop. */
function streetEntries(place: Place): Entry[] {
  const entry = placeEntry(place);
  return place.streets.map((street, index) => {
    // Puts the streets at equal angles on a small ellipse. With four of them, the first lies
    // 0.0022 degrees to the east and the second 0.0015 degrees, or about 167 metres, to the north.
    const angle = (index * 2 * Math.PI) / place.streets.length;
    return {
      ...entry,
      id: `${place.id}-${slug(street)}`,
      name: street,
      nameJa: null,
      formattedAddress: `${street}, ${townLine(place)}, ${countryText(place.guide.country)}`,
      components: [
        component(street, place.guide.country === "JP" ? "neighborhood" : "route"),
        ...placeComponents(place),
      ],
      // Addresses in Tokyo contain blocks instead of streets.
      types: place.guide.country === "JP" ? ["neighborhood", "political"] : ["route"],
      coordinates: {
        latitude: place.coordinates.latitude + 0.0015 * Math.sin(angle),
        longitude: place.coordinates.longitude + 0.0022 * Math.cos(angle),
      },
      reach: STREET_REACH,
      names: [fold(street)],
      weight: 0,
    };
  });
}

function countryEntries(): Entry[] {
  const countries = new Map<string, Coordinates[]>();
  for (const { country, coordinates } of [...nearbyCities, ...otherCities]) {
    countries.set(country, [...(countries.get(country) ?? []), coordinates]);
  }
  // Each country in the map has at least one city, so this never divides by 0. Cities at the
  // latitudes 40 and 50 put their country at 45.
  const mean = (values: number[]) => values.reduce((sum, value) => sum + value, 0) / values.length;
  return [...countries].map(([country, cities]) => {
    const name = countryNames.of(country) ?? country;
    return {
      id: `country-${country.toLowerCase()}`,
      name,
      nameJa: null,
      region: "",
      formattedAddress: name,
      components: [countryComponent(country)],
      types: ["country", "political"],
      coordinates: {
        latitude: mean(cities.map((city) => city.latitude)),
        longitude: mean(cities.map((city) => city.longitude)),
      },
      reach: 400_000,
      names: [name, shortCountries[country] ?? ""].map(fold).filter(Boolean),
      context: "",
      weight: 1,
    };
  });
}

/**
 * The order matters twice. Of entries with the same id, the first stays, so a city in both sources
 * keeps the version from the guides. Equal scores also keep this order, because sorting is stable.
 */
const entries: Entry[] = [
  ...[...nearbyCities, ...otherCities].map(cityEntry),
  ...PLACES.map(placeEntry),
  ...PLACES.flatMap(streetEntries),
  ...countryEntries(),
].filter((entry, index, all) => all.findIndex(({ id }) => id === entry.id) === index);

const entryById = new Map(entries.map((entry) => [entry.id, entry]));

/**
 * Returns how well a place matches, or 0 if it doesn't. Every word has to occur, at least as the
 * beginning of a word.
 */
function score(entry: Entry, query: string): number {
  const words = query.split(" ");
  // The added spaces tie a match to the beginning of a word: "cross" matches "kings cross", but
  // "ross" doesn't. Words with characters beyond Latin may match anywhere, because Japanese, for
  // example, has no spaces between words.
  const startsWord = (text: string, word: string) =>
    ` ${text}`.includes(` ${word}`) || (/[^\u0000-\u024f]/.test(word) && text.includes(word));
  // Counts the words in the best single name. The check below is looser and may combine several
  // names with the context.
  const ownWords = Math.max(
    ...entry.names.map((name) => words.filter((word) => startsWord(name, word)).length),
  );
  const isMatch = words.every(
    (word) => entry.names.some((name) => startsWord(name, word)) || startsWord(entry.context, word),
  );
  if (!isMatch) return 0;
  // If only the city was typed, suggest its sights and stations, but not its streets.
  if (ownWords === 0) return entry.weight;
  const isExact = entry.names.some((name) => name === query);
  const isStart = entry.names.some((name) => name.startsWith(query));
  // An exact name also counts as a start, so "kings cross" gives a station of that name 100 + 30 +
  // 2 * 20 + 4 = 174 points.
  return (isExact ? 100 : 0) + (isStart ? 30 : 0) + ownWords * 20 + entry.weight;
}

/**
 * Contains no postal codes from addresses, as only names and contexts are read. The words of
 * cities come first, and `correct` takes the first one that fits.
 */
const knownWords = [
  ...new Set(entries.flatMap(({ names, context }) => [...names, context].join(" ").split(" "))),
];

const withoutDoubles = (word: string) => word.replace(/(.)\1/g, "$1");

/**
 * Whether one letter before the last is wrong, missing or too many. Double letters count as one.
 */
function isMistyped(typed: string, word: string): boolean {
  // Counts equal letters from both ends and looks at what remains between them. "lindon" and
  // "london" share 1 letter at the start and 4 at the end, so 6 - 1 - 4 = 1 differs.
  const [one, other] = [withoutDoubles(typed), withoutDoubles(word)];
  const shorter = Math.min(one.length, other.length);
  let start = 0;
  while (start < shorter && one[start] === other[start]) start++;
  let end = 0;
  // The limit keeps a letter from counting at both ends: "nana" and "nanana" share 4 letters from
  // the start, which leaves none for the end, so 2 differ.
  while (end < shorter - start && one.at(-1 - end) === other.at(-1 - end)) end++;
  const different = Math.max(one.length, other.length) - start - end;
  // Without `end > 0`, a wrong last letter would pass too, and "parx" would count as the beginning
  // of "paris".
  return different === 0 || (different === 1 && end > 0);
}

/** Replaces mistyped words by known ones, even if they are not complete yet. */
function correct(query: string): string {
  const correctWord = (word: string) => {
    if (word.length < 4 || knownWords.some((known) => known.startsWith(word))) return word;
    // Known words are cut to about the typed length, so that unfinished words can be compared. Two
    // more letters allow for doubles, as "picadily" has 8 letters and "piccadilly" 10. One less
    // allows for a letter too many.
    const lengths = [0, 1, 2, -1].map((more) => word.length + more);
    const meant = knownWords.find((known) =>
      lengths.some((length) => isMistyped(word, known.slice(0, length))),
    );
    return meant ?? word;
  };
  return query.split(" ").map(correctWord).join(" ");
}

function find(text: string | undefined): Entry[] {
  const query = fold(text ?? "");
  // An empty query would match every entry, because it splits into one empty word, which begins
  // any text.
  if (!query) return [];
  const found = rank(query);
  return found.length > 0 ? found : rank(correct(query));
}

function rank(query: string): Entry[] {
  return entries
    .map((entry) => ({ entry, score: score(entry, query) }))
    .filter((match) => match.score > 0)
    .sort((one, other) => other.score - one.score)
    .map((match) => match.entry);
}

const nameIn = (entry: Entry, language: string | undefined) =>
  language?.startsWith("ja") ? (entry.nameJa ?? entry.name) : entry.name;

function geometryOf({ coordinates, reach, types }: Entry): GeocodeResult["geometry"] {
  const { latitude, longitude } = coordinates;
  const north = reach / METRES_PER_DEGREE;
  // Degrees of longitude get narrower away from the equator. At a latitude of 60, the cosine is
  // 0.5, so the same distance takes twice as many degrees.
  const east = north / Math.cos((latitude * Math.PI) / 180);
  return {
    location: { lat: latitude, lng: longitude },
    location_type: types.includes("route") ? "GEOMETRIC_CENTER" : "APPROXIMATE",
    viewport: {
      northeast: { lat: latitude + north, lng: longitude + east },
      southwest: { lat: latitude - north, lng: longitude - east },
    },
  };
}

function geocodeResult(entry: Entry): GeocodeResult {
  return {
    place_id: entry.id,
    formatted_address: entry.formattedAddress,
    address_components: entry.components,
    geometry: geometryOf(entry),
    types: entry.types,
  };
}

const statusOf = (results: unknown[]) => (results.length > 0 ? "OK" : "ZERO_RESULTS");

export function placeAutocomplete(query: MapsQuery): AutocompleteBody {
  if (!query.input) return { status: "INVALID_REQUEST", predictions: [] };
  const country = query.region?.toUpperCase();
  // The list is cut after both filters. Cutting it first could lose entries that pass them but
  // rank lower.
  const predictions = find(query.input)
    .filter(
      (entry) => !query.types || query.types.split("|").some((type) => entry.types.includes(type)),
    )
    .filter((entry) => !country || entry.components.some((part) => part.short_name === country))
    .slice(0, MOST_PREDICTIONS)
    .map((entry) => {
      const name = nameIn(entry, query.language);
      return {
        place_id: entry.id,
        description: [name, entry.region].filter(Boolean).join(", "),
        // A country has no second line.
        structured_formatting: { main_text: name, secondary_text: entry.region || undefined },
        types: entry.types,
      };
    });
  return { status: statusOf(predictions), predictions };
}

/** Finds the nearest place within walking distance, or else the town around the point. */
function findAround(latlng: string): Entry[] | null {
  // A missing part becomes NaN as well, so "here" returns null and not an empty list, which would
  // mean that nothing is near.
  const [latitude = NaN, longitude = NaN] = latlng.split(",").map(Number);
  if (!Number.isFinite(latitude) || !Number.isFinite(longitude)) return null;
  // Returns one entry or none, so the spreads below add nothing if no candidate is within reach.
  // The whole answer has at most a street and a town.
  const nearest = (candidates: Entry[], reach: number) =>
    candidates
      .map((entry) => ({
        entry,
        distance: distanceInMetres({ latitude, longitude }, entry.coordinates),
      }))
      .filter(({ distance }) => distance <= reach)
      .sort((one, other) => one.distance - other.distance)
      .slice(0, 1)
      .map(({ entry }) => entry);
  return [
    // The request asks for the address of this point, so return the point itself as its position.
    ...nearest(
      entries.filter((entry) => entry.reach === STREET_REACH),
      1_000,
    ).map((entry) => ({ ...entry, coordinates: { latitude, longitude } })),
    ...nearest(
      entries.filter((entry) => entry.types.includes("locality")),
      40_000,
    ),
  ];
}

export function geocode(query: MapsQuery): GeocodeBody {
  // Null stands for a request that can't be read, and an empty list for one without a match. An id
  // counts before a position, and a position before an address.
  let found: Entry[] | null = null;
  if (query.place_id) {
    const entry = entryById.get(query.place_id);
    if (!entry) return { status: "NOT_FOUND", results: [] };
    found = [entry];
  } else if (query.latlng) {
    found = findAround(query.latlng);
  } else if (query.address) {
    found = findAddress(query.address);
  }
  if (!found) return { status: "INVALID_REQUEST", results: [] };
  const results = found.slice(0, MOST_PREDICTIONS).map(geocodeResult);
  return { status: statusOf(results), results };
}

/** Finds an address. Those that the service has returned before are found as a whole. */
function findAddress(address: string): Entry[] {
  // The address of a place contains a postal code, which `find` would not match. Comparing whole
  // addresses first lets callers send back what they received.
  const exact = entries.filter((entry) => fold(entry.formattedAddress) === fold(address));
  if (exact.length > 0) return exact;
  const found = find(address);
  if (found.length > 0) return found;
  // House numbers and postal codes are not in the contexts, so they would fail the rule that every
  // word has to occur. "London N1 9AL" becomes "london" here.
  const withoutNumbers = fold(address)
    .split(" ")
    .filter((word) => !/\d/.test(word))
    .join(" ");
  return find(withoutNumbers);
}

export function textSearch(query: MapsQuery): TextSearchBody {
  if (!query.query) return { status: "INVALID_REQUEST", results: [] };
  const results = find(query.query)
    .slice(0, 20)
    .map((entry) => ({
      place_id: entry.id,
      name: nameIn(entry, query.language),
      formatted_address: entry.formattedAddress,
      geometry: geometryOf(entry),
      types: entry.types,
    }));
  return { status: statusOf(results), results };
}

export function placeDetails(query: MapsQuery): PlaceDetailsBody {
  if (!query.place_id) return { status: "INVALID_REQUEST" };
  const entry = entryById.get(query.place_id);
  if (!entry) return { status: "NOT_FOUND" };
  const isVisited = entry.types.includes("museum");
  // Here 0 is Sunday. Museums are closed on Mondays.
  const periods = [0, 2, 3, 4, 5, 6].map((day) => ({
    open: { day, time: "1000" },
    close: { day, time: "1800" },
  }));
  return {
    status: "OK",
    result: {
      name: nameIn(entry, query.language),
      address_components: entry.components,
      ...(isVisited ? { opening_hours: { periods } } : {}),
    },
  };
}

/**
 * Reads the places directly, so cities and streets don't appear. The ids also work in
 * `placeDetails`. Mapping creates a new list, so sorting doesn't change the order of `PLACES`.
 */
export function nearbyPois(point: Coordinates, first = 20): { id: string; name: string }[] {
  return PLACES.map((place) => ({
    place,
    distance: distanceInMetres(point, place.coordinates),
  }))
    .filter(({ distance }) => distance <= 20_000)
    .sort((one, other) => one.distance - other.distance)
    .slice(0, first)
    .map(({ place }) => ({ id: place.id, name: place.name }));
}
