/*
 * Generates a complete sandbox world of cities, stores and an overall rating from a seed and a
 * start date. Cities come first, then stores are dealt out to them in turn, and last each city
 * gets its main store, because cities and stores refer to each other. A store's number within its
 * city fixes its unusual traits, while dice seeded from the world seed and the store id decide the
 * rest. Special hours use separate dice for each holiday and month, so the start date decides
 * which ones are included but not how they are drawn.
 */
import { type CityGuide, cityGuides } from "./cityGuides";
import { createDice, type Dice } from "./dice";
import { holidaysBetween } from "./holidays";
import { openingWeek, type WeekName } from "./openingWeeks";
import { type Place, PLACES } from "./places";
import { shopName, shopTypes } from "./shopNames";
import { isBuildable } from "./terrain";
import type {
  City,
  Coordinates,
  OpeningHourException,
  ProductType,
  Store,
  StoreProduct,
  World,
} from "./types";

const DEFAULT_STORE_COUNT = 400;
/**
 * Length of a degree of latitude. A degree of longitude is shorter away from the equator, which
 * `positionNear` corrects for.
 */
const METRES_PER_DEGREE = 111_195;

type Settings = {
  seed: number;
  storeCount?: number;
  /**
   * A date such as "2027-03-01". Holidays and special hours are made for the year from its month
   * on. The stores themselves, and the hours on a given date, don't depend on it.
   */
  today?: string;
};

type Period = { from: string; to: string };

export function createWorld({ seed, storeCount = DEFAULT_STORE_COUNT, today }: Settings): World {
  // Without a given date, the period starts in the current month in UTC, so the exceptions then
  // change as time passes.
  const period = yearFrom(today ?? new Date().toISOString().slice(0, 10));
  const cities = cityGuides.map((guide) => createCity(guide, period));

  // Stores go round the cities in turn. With 10 cities, index 23 is city 3 and number 2, the third
  // store there. The same index picks city and guide, so both lists must keep the same order and
  // length. A larger `storeCount` only appends stores; the earlier ones stay the same.
  const stores = Array.from({ length: storeCount }, (_, index) => {
    const city = cities[index % cities.length] as City;
    const guide = cityGuides[index % cityGuides.length] as CityGuide;
    return createStore(city, guide, Math.floor(index / cities.length), seed, period);
  });
  for (const city of cities) {
    const mainStore = stores.find((store) => store.city === city && store.listing === "active");
    // A city points to its main store, which points back to the city. Making the property
    // non-enumerable keeps `JSON.stringify` and object spread from following that loop. The value
    // is null only for a city that got no store, since number 0 is neither paused nor delisted.
    Object.defineProperty(city, "mainStore", { value: mainStore ?? null, enumerable: false });
  }

  const count = stores.reduce((sum, store) => sum + store.reviewCount, 0);
  // Weights each rating by its number of reviews. A null rating counts as 0, which changes nothing
  // because such a store has no reviews.
  const stars = stores.reduce((sum, store) => sum + (store.rating ?? 0) * store.reviewCount, 0);
  return {
    seed,
    cities,
    stores,
    storeById: new Map(stores.map((store) => [store.id, store])),
    aggregateRating: {
      averageRating: count > 0 ? Math.round((stars / count) * 10) / 10 : 0,
      count,
    },
  };
}

function yearFrom(today: string): Period {
  const year = Number(today.slice(0, 4));
  // "2027-03-10" gives 2027-03-01 to 2028-03-28. Day 28 exists in every month, so the end is a
  // valid date whatever the month.
  return { from: `${today.slice(0, 7)}-01`, to: `${year + 1}-${today.slice(5, 7)}-28` };
}

function createCity(guide: CityGuide, period: Period): City {
  const [latitude, longitude] = guide.coordinates;
  return {
    id: `city-${guide.slug}`,
    slug: guide.slug,
    name: guide.name,
    state: guide.state,
    country: guide.country,
    timezone: guide.timezone,
    currency: guide.currency,
    coordinates: { latitude, longitude },
    holidays: holidaysBetween(guide.country, period.from, period.to),
    mainStore: null,
  };
}

/**
 * Returns what is unusual about a store. This depends only on its number, so that every city has
 * each kind.
 */
function traitsOf(number: number) {
  // Remainders spread the traits evenly, and several can meet in one store. Lockers are numbers 4,
  // 13, 22 and so on, and never fall on a hotel partner number (2, 14, 26). The first paused store
  // is number 17 and the first delisted one 21, so a city needs at least 22 stores to show both.
  const isLocker = number % 9 === 4;
  return {
    isLocker,
    isFull: number % 13 === 6,
    isPaused: number % 29 === 17,
    isDelisted: number % 31 === 21,
    takesOneSize: !isLocker && number % 11 === 8,
    isPremium: number % 7 === 1,
    isNew: number % 10 === 7,
    isHotelPartner: number % 12 === 2,
    // The first hotel of each city takes cash, the second closes at night (see `featuredWeeks`),
    // and the third keeps the bags of its own guests only.
    takesDirectPayments: number % 6 === 3 || number === 2,
    excludedSources: isLocker ? ["walk_in", "partner_acquired"] : number === 26 ? ["walk_in"] : [],
  };
}

/** The first shops of each city have these unusual opening hours, so that they are easy to find. */
const featuredWeeks: Record<number, WeekName> = {
  2: "allDay",
  3: "quarterPast",
  5: "nightly",
  6: "untilMidnight",
  7: "siesta",
  14: "long",
};

/**
 * A repeated name gets a larger share of the draws. Types not listed here fall back to the
 * southern or other weeks in `pickWeek`.
 */
const weeksByType: Record<string, WeekName[]> = {
  Locker: ["allDay", "station", "allDay"],
  Hotel: ["allDay"],
  Cafe: ["cafe", "cafe", "long"],
  Bar: ["evening", "nightly"],
  Restaurant: ["restaurant"],
  "Convenience Store": ["untilMidnight", "long", "allDay"],
  "Luggage Storage": ["long", "untilMidnight", "quarterPast"],
  "Travel Agency": ["office"],
  "Print Shop": ["office", "quarterPast"],
};

const southernWeeks: WeekName[] = ["siesta", "shop", "long"];
const otherWeeks: WeekName[] = ["shop", "long", "quarterPast"];

function pickWeek(dice: Dice, type: string, country: string, number: number): WeekName {
  // Featured numbers win over the type, so number 14, a hotel, gets "long" instead of the "allDay"
  // of other hotels.
  const featured = featuredWeeks[number];
  if (featured) return featured;
  const isSouthern = ["ES", "IT", "PT"].includes(country);
  return dice.pick(weeksByType[type] ?? (isSouthern ? southernWeeks : otherWeeks));
}

/**
 * Types not listed weigh 2, so a cafe is three times as likely as one of those.
 */
const typeWeights: Record<string, number> = {
  Cafe: 6,
  "Convenience Store": 5,
  Hotel: 5,
  "Luggage Storage": 4,
  "Souvenir Shop": 4,
};

/**
 * Gives featured shops a type that suits their week in `featuredWeeks`, such as a bar for
 * "nightly". Number 14 needs no entry, because 14 % 12 is 2 and already makes it a hotel.
 */
const featuredTypes: Record<number, string> = {
  2: "Hotel",
  3: "Luggage Storage",
  5: "Bar",
  6: "Convenience Store",
  7: "Retail Store",
};

function createStore(
  city: City,
  guide: CityGuide,
  number: number,
  seed: number,
  period: Period,
): Store {
  const id = `${guide.slug}-${String(number + 1).padStart(3, "0")}`;
  // Each store has its own dice, so one store's draws can't affect another's. Within a store the
  // order of draws matters: an added, removed or moved draw changes what follows for the same
  // seed.
  const dice = createDice(`${seed} ${id}`);
  const traits = traitsOf(number);

  // Guides are compared by identity, so places must refer to the very objects in `cityGuides`.
  // Places without streets are left out because a street is drawn from the chosen place below.
  const places = PLACES.filter((place) => place.guide === guide && place.streets.length > 0);
  // Stations and famous sights come first in a guide, and get more shops.
  const place = number < places.length ? (places[number] as Place) : dice.pick(places);
  // The locker and hotel traits come before the featured types, and a weighted draw happens only
  // if none of them applies.
  const type = traits.isLocker
    ? "Locker"
    : traits.isHotelPartner
      ? "Hotel"
      : (featuredTypes[number] ??
        dice.pickWeighted(
          shopTypes(guide.locale).map((shopType) => [typeWeights[shopType] ?? 2, shopType]),
        ));
  const street = dice.pick(place.streets);
  const name = traits.isLocker ? `${place.name} Lockers` : shopName(dice, guide.locale, type);
  const nickname = nicknameOf(place, street, number < places.length ? 0 : dice.between(1, 2));
  const week = pickWeek(dice, type, guide.country, number);
  const products = traits.isLocker
    ? lockerProducts(dice, guide)
    : bagProducts(dice, guide, traits.takesOneSize);
  const prices = products.map((product) => product.price);
  // Lockers and shops that take only compact bags have no standard price and show their lowest
  // one. Otherwise `price` can be above `lowestPrice`, as with a standard bag at 595 and a compact
  // one at 495.
  const price =
    products.find((product) => product.type === "BAG_STANDARD")?.price ?? Math.min(...prices);
  const compartments: Store["compartments"] = traits.isLocker
    ? Object.fromEntries(
        products.map((product) => [product.type, traits.isFull ? 0 : dice.between(2, 9)]),
      )
    : {};
  // Becomes the capacity of a locker store. A full one has 0 in every size, so its compartments
  // and capacity agree.
  const doors = Object.values(compartments).reduce((sum, count) => sum + count, 0);
  // Cubing the roll makes large counts rare: a roll of 0.5 gives 125 reviews, 0.9 gives 668.
  // Stores that aren't new have at least 12, so they never look new.
  const reviewCount = traits.isNew ? dice.between(0, 4) : Math.round(12 + 900 * dice.roll() ** 3);
  // No reviews means no rating. Drawing whole tenths and dividing by 10 keeps one decimal. Premium
  // stores get 4.7 to 5.0; of the others, about one in ten falls between 3.4 and 3.9.
  const rating =
    reviewCount === 0
      ? null
      : traits.isPremium
        ? dice.between(47, 50) / 10
        : dice.pickWeighted([
            [1, dice.between(34, 39) / 10],
            [9, dice.between(41, 49) / 10],
          ]);
  const pictures = pictureNames(id, type);

  // Properties are evaluated in the order written, so moving one that uses `dice` changes the
  // generated store. A store that is both paused and delisted is listed as delisted.
  return {
    id,
    nickname: nickname.en,
    nicknameJa: nickname.ja,
    name,
    type,
    price,
    lowestPrice: Math.min(...prices),
    locale: guide.locale,
    tips: !traits.isLocker && dice.chance(0.6),
    visibilityBoost: traits.isPremium && dice.chance(0.5),
    products,
    dopuTimeout: traits.isLocker ? lockerLimit(number) : null,
    gmbExternalId: dice.chance(0.3) ? `gmb-${id}` : null,
    gmbLocationName: name,
    gmbLocationPlaceId: `store-${id}`,
    address: {
      street: addressLine(guide, street, dice.between(1, guide.country === "US" ? 420 : 96), dice),
      zipCode: place.zipCode,
    },
    checkInMethod: traits.isLocker
      ? number % 27 === 13
        ? "LOCKER_APP"
        : "LOCKER_CUSTOMER"
      : dice.pickWeighted([
          [5, "MANUAL"],
          [3, "AUTO"],
          [1, "MANUAL_CUSTOMER"],
        ]),
    customerCicoEnabled: traits.isLocker,
    city,
    coordinates: positionNear(dice, place.coordinates, number),
    directions: directionsTo(dice, type, name, place.name),
    excludedReservationSources: traits.excludedSources,
    kioskImage: pictures[0] ?? null,
    maxDays: traits.isLocker ? 7 : dice.pick([14, 30, 30, 60]),
    openingHours: openingWeek(week),
    openingHourExceptions: week === "allDay" ? [] : exceptionsOf(id, seed, city, period),
    partnershipInfo: traits.isHotelPartner ? hotelTerms(number, dice.pick([0, 1, 2])) : null,
    acceptsDirectPayments: traits.takesDirectPayments && !traits.isLocker,
    pictures,
    productImages: traits.isLocker
      ? products.map((product) => {
          const subType = product.type.toLowerCase();
          // `replace` with a string changes only the first underscore, which is enough for the
          // locker types: LOCKER_SMALL gives the subtype "locker_small" and an id ending in
          // "locker-small".
          return { externalId: `${id}-${subType.replace("_", "-")}`, subType };
        })
      : [],
    reviewCount,
    rating,
    services: servicesOf(dice, type),
    tags: tagsOf(dice, { isPremium: traits.isPremium, rating, reviewCount, week }),
    thumbnail: pictures[0] ?? null,
    chatEnabled: !traits.isLocker && dice.chance(0.5),
    listing: traits.isDelisted ? "delisted" : traits.isPaused ? "paused" : "active",
    capacity: traits.isFull ? 0 : traits.isLocker ? doors : dice.pick([8, 12, 20, 30, 45]),
    maxDaysInAdvance: traits.isLocker ? 5 : dice.pick([null, null, 90, 180]),
    compartments,
  };
}

/**
 * The terms of a partner hotel. Its guests pay no fee if the stay begins with free days, except at
 * one hotel in each city.
 */
const hotelTerms = (number: number, freeDays: number): Store["partnershipInfo"] => {
  // True for numbers 26, 62, 98 and so on, all of them hotel partners because 26 % 12 is 2. Free
  // days are set to 1 there, so that the fee is kept although the stay does begin with a free day.
  const keepsFee = number % 36 === 26;
  return { partnership: "HOTEL", freeDays: keepsFee ? 1 : freeDays, keepsFee };
};

function nicknameOf(place: Place, street: string, style: number): { en: string; ja: string } {
  if (style === 0) return { en: place.name, ja: place.nameJa };
  if (style === 1) return { en: `Near ${place.name}`, ja: `${place.nameJa}付近` };
  return { en: street, ja: `${place.nameJa}・${street}` };
}

function addressLine(guide: CityGuide, street: string, number: number, dice: Dice): string {
  // In Tokyo, blocks have names, and streets have none.
  if (guide.country === "JP") {
    return `${dice.between(1, 5)}-${dice.between(1, 28)}-${dice.between(1, 15)} ${street}`;
  }
  return guide.numberFirst ? `${number} ${street}` : `${street} ${number}`;
}

function positionNear(dice: Dice, centre: Coordinates, number: number): Coordinates {
  // A city with more shops spreads over a larger area.
  const reach = Math.min(1_500, 260 + number * 3);
  let position = centre;
  // Tries up to twelve random points around the centre and takes the first buildable one. After
  // twelve misses the last point is returned, so the search always ends.
  for (let attempt = 0; attempt < 12; attempt++) {
    const angle = dice.roll() * 2 * Math.PI;
    const metres = 50 + reach * dice.roll();
    // At 60 degrees of latitude the cosine is 0.5, so 100 metres east needs twice as many degrees
    // as 100 metres north. Without this, shops would bunch up from east to west.
    const shrink = Math.cos((centre.latitude * Math.PI) / 180);
    position = {
      latitude: round(centre.latitude + (Math.sin(angle) * metres) / METRES_PER_DEGREE),
      longitude: round(centre.longitude + (Math.cos(angle) * metres) / METRES_PER_DEGREE / shrink),
    };
    if (isBuildable(position)) return position;
  }
  return position;
}

/**
 * Six decimals are about 11 centimetres of latitude.
 */
const round = (degrees: number) => Math.round(degrees * 1e6) / 1e6;

function priceFrom(dice: Dice, [from, to, step]: CityGuide["prices"], factor = 1): number {
  // The factor applies before rounding, so the result still lands on the guide's price steps. With
  // prices from 495 to 895 in steps of 100, a raw price of 620 becomes 95 + 5 * 100 = 595.
  const price = (from + (to - from) * dice.roll()) * factor;
  // 5.00, 5.10 ... or, where prices end in 95, from there in steps.
  return (from % step) + Math.round((price - (from % step)) / step) * step;
}

function bagProducts(dice: Dice, guide: CityGuide, onlyOneSize: boolean): StoreProduct[] {
  const price = priceFrom(dice, guide.prices);
  // Passing the same price as both ends leaves only the factor and the rounding. From 595 in steps
  // of 100, an odd-sized bag at 1.5 is 892.5, rounded to 895.
  const product = (type: ProductType, factor = 1): StoreProduct => ({
    type,
    price: factor === 1 ? price : priceFrom(dice, [price, price, guide.prices[2]], factor),
    dimensions: null,
  });
  if (onlyOneSize) return [product(dice.pick(["BAG_STANDARD", "BAG_COMPACT"]))];
  const products = [product("BAG_STANDARD"), product("BAG_COMPACT", dice.pick([1, 1, 0.8]))];
  return dice.chance(0.75) ? [...products, product("BAG_ODDSIZE", 1.5)] : products;
}

/** How long a locker waits until the customer confirms, in seconds. One kind has no limit. */
const lockerLimit = (number: number) => (number % 54 === 22 ? 90 : number % 54 === 31 ? null : 120);

/** The sizes of two kinds of lockers, in centimetres. */
const lockerSizes: [ProductType, number, string[]][] = [
  ["LOCKER_SMALL", 0.8, ["16x44x52", "19x41x67"]],
  ["LOCKER_MEDIUM", 1.2, ["37x44x61", "38x41x67"]],
  ["LOCKER_LARGE", 1.7, ["55x40x60", "73x44x61"]],
  ["LOCKER_EXTRALARGE", 2.2, ["85x40x60", "74x44x61"]],
];

function lockerProducts(dice: Dice, guide: CityGuide): StoreProduct[] {
  // Drawn once for the store, so all its compartments have dimensions from the same kind of
  // locker.
  const maker = dice.between(0, 1);
  const [, , step] = guide.prices;
  const base = priceFrom(dice, guide.prices);
  // Takes the sizes from small upwards, so only the extra large one can be absent. Each price
  // scales the same base: 595 in steps of 100 gives 495 for small and 695 for medium.
  return lockerSizes.slice(0, dice.between(3, 4)).map(([type, factor, dimensions]) => ({
    type,
    price: priceFrom(dice, [base, base, step], factor),
    dimensions: dimensions[maker] ?? null,
  }));
}

function pictureNames(id: string, type: string): Store["pictures"] {
  // "Convenience Store" becomes "convenience-store", so the names hold no spaces or capitals.
  const kind = type.toLowerCase().replace(/[^a-z]+/g, "-");
  return ["front", "counter", "shelf"].map((view) => ({ externalId: `${id}-${kind}-${view}` }));
}

const directions = [
  "Two doors from the corner, with a green awning. Ask at the counter for bag storage.",
  "On the ground floor, opposite the pharmacy. Ring the bell if the door is closed.",
  "Walk through the arcade; we are the last shop on the left.",
  "Next to the flower stall. The bags are kept behind the counter, one step up.",
  "Enter from the courtyard. There is a lift for heavy suitcases.",
];

function directionsTo(dice: Dice, type: string, name: string, place: string): string {
  if (type === "Locker") {
    return `The lockers stand inside, left of the entrance, a few steps from ${place}.`;
  }
  return `Look for the sign "${name}". ${dice.pick(directions)}`;
}

const services = [
  { key: "wifi", name: "Free Wi-Fi" },
  { key: "restroom", name: "Restroom" },
  { key: "air_conditioning", name: "Air conditioning" },
  { key: "wheelchair_access", name: "Step-free access" },
  { key: "phone_charging", name: "Phone charging" },
];

function servicesOf(dice: Dice, type: string): Store["services"] {
  // Draws once for each service, so a longer list also shifts the store's later draws. Lockers
  // draw nothing here.
  const extras = type === "Locker" ? [] : services.filter(() => dice.chance(0.4));
  return [{ key: "luggage_storage", name: "Luggage storage" }, ...extras];
}

function tagsOf(
  dice: Dice,
  store: { isPremium: boolean; rating: number | null; reviewCount: number; week: WeekName },
): Store["tags"] {
  const tags = [];
  // Premium replaces "Highly rated", so a store never has both. Tags are added from the highest
  // weight to the lowest: a store rated 4.8 with 400 reviews and a "nightly" week gets 80, 60 and
  // 40.
  if (store.isPremium) {
    // The key varies, but the name, colour and weight stay the same.
    const key = dice.pick(["loyalty_program_level_3", "featured", "dedodevuvo"]);
    tags.push({ key, name: "Premium", colorHex: "#B98A1D", weight: 100 });
  } else if ((store.rating ?? 0) >= 4.7 && store.reviewCount >= 20) {
    tags.push({ key: "highly_rated", name: "Highly rated", colorHex: "#1F6FEB", weight: 80 });
  }
  if (store.reviewCount > 350) {
    tags.push({ key: "most_popular", name: "Most popular", colorHex: "#D9485F", weight: 60 });
  }
  if (store.week === "allDay") {
    tags.push({ key: "open_24_7", name: "Open 24 hours", colorHex: "#2E7D5B", weight: 50 });
  } else if (["evening", "nightly", "untilMidnight", "station"].includes(store.week)) {
    tags.push({ key: "open_late", name: "Open late", colorHex: "#4A5568", weight: 40 });
  }
  return tags;
}

/**
 * Counts in UTC, where no clock change makes a day shorter or longer. "2027-03-30" plus 3 days is
 * "2027-04-02", and 0 days returns the same date.
 */
const nextDay = (date: string, days: number) =>
  new Date(Date.parse(`${date}T00:00Z`) + days * 86_400_000).toISOString().slice(0, 10);

/**
 * Chooses the special hours for each holiday and month on their own. So a date keeps its hours,
 * whenever the world begins.
 */
function exceptionsOf(
  id: string,
  seed: number,
  city: City,
  { from, to }: Period,
): OpeningHourException[] {
  type Hours = Pick<OpeningHourException, "closed" | "closeTime" | "openTime">;
  const closed: Hours = { openTime: null, closeTime: null, closed: true };
  const open = (openTime: string, closeTime: string): Hours => ({
    openTime,
    closeTime,
    closed: false,
  });

  const onHolidays = city.holidays.flatMap((holiday) => {
    const dice = createDice(`${seed} ${id} ${holiday.id}`);
    // Null means the usual hours apply, and no exception is made; that happens for about four
    // holidays in ten.
    const hours = dice.pickWeighted<Hours | null>([
      [4, null],
      [3, closed],
      [3, open("10:00:00", "16:00:00")],
    ]);
    const dates = { startDate: holiday.date, endDate: holiday.date };
    return hours ? [{ ...dates, ...hours, reason: holiday.name, holidayId: holiday.id }] : [];
  });

  // The period ends in the same month a year later, so it touches 13 months. Counting from the
  // first day matters: adding a month to January 31 would skip February.
  const months = Array.from({ length: 13 }, (_, index) => {
    const month = new Date(`${from}T00:00Z`);
    month.setUTCMonth(month.getUTCMonth() + index);
    return month.toISOString().slice(0, 7);
  });
  const others = months.flatMap((month) => {
    const dice = createDice(`${seed} ${id} ${month}`);
    if (!dice.chance(0.3)) return [];
    // Day 24 at the latest exists in every month. The padding keeps dates in the form that the
    // string comparison below needs.
    const startDate = `${month}-${String(dice.between(1, 24)).padStart(2, "0")}`;
    // The length of "On holiday" is drawn even when another entry is chosen, because the list is
    // built before the pick.
    const [length, reason, hours] = dice.pickWeighted<[number, string, Hours]>([
      [3, [1, "Close for the day", closed]],
      [2, [1, "Stocktaking", open("12:00:00", "17:30:00")]],
      [2, [2, "Street festival", open("10:00:00", "23:00:00")]],
      [1, [dice.between(4, 10), "On holiday", closed]],
    ]);
    // The length includes the first day, so a two-day festival from June 12 ends on June 13, and a
    // one-day closure ends on the day it starts.
    const dates = { startDate, endDate: nextDay(startDate, length - 1) };
    return [{ ...dates, ...hours, reason, holidayId: null }];
  });

  // Dates written as year, month and day sort correctly as strings. An entry stays if it overlaps
  // the period at all. Holidays come first, and a monthly entry may cover the same date as one.
  return [...onHolidays, ...others].filter(
    ({ startDate, endDate }) => startDate <= to && endDate >= from,
  );
}
