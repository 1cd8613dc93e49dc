/*
 * Builds whole worlds with fixed seeds and checks what callers rely on: repeatable output, hours
 * that don't move with the start date, every unusual kind of store in each city, and valid ids,
 * prices and positions. The date is passed in each time, so no result depends on the clock.
 */
import { createWorld } from "./createWorld";
import { distanceInMetres } from "./searchNearby";
import { isBuildable } from "./terrain";
import type { Store } from "./types";

const today = "2027-03-10";

test("the same seed gives the same stores, another seed gives others", () => {
  const world = createWorld({ seed: 7, today });

  expect(createWorld({ seed: 7, today })).toEqual(world);
  expect(createWorld({ seed: 8, today }).stores[0]).not.toEqual(world.stores[0]);
});

test("the hours on a date stay the same when the world begins later", () => {
  const april = (stores: readonly Store[]) =>
    stores.map((store) =>
      store.openingHourExceptions.filter(({ startDate }) => startDate.startsWith("2027-04")),
    );
  const world = createWorld({ seed: 7, today });
  // This world's period starts on 2027-04-01, so April is its first month but the second month of
  // the other world.
  const nextMonth = createWorld({ seed: 7, today: "2027-04-20" });

  // Without this check, two worlds with no April exceptions would pass the comparison below.
  expect(april(world.stores).flat().length).toBeGreaterThan(0);
  expect(april(nextMonth.stores)).toEqual(april(world.stores));
});

test("every city has all unusual kinds of stores", () => {
  const { cities, stores } = createWorld({ seed: 1, today });
  const kinds: Record<string, (store: Store) => boolean> = {
    locker: (store) => store.type === "Locker",
    full: (store) => store.capacity === 0,
    paused: (store) => store.listing === "paused",
    delisted: (store) => store.listing === "delisted",
    "one bag size": (store) => store.type !== "Locker" && store.products.length === 1,
    new: (store) => store.reviewCount < 5,
    "paid at the counter": (store) => store.acceptsDirectPayments,
    "open all day": (store) => store.openingHours[0]?.openTime === store.openingHours[0]?.closeTime,
    "from a quarter past": (store) => store.openingHours[0]?.openTime === "09:15:00",
    overnight: (store) => store.openingHours[0]?.closeTime === "02:00:00",
    "with a midday break": (store) => store.openingHours[1]?.dayOfWeek === 0,
  };
  // Collects names such as "city: locker" rather than a boolean, so a failure shows which city
  // lacks which kind.
  const missing = cities.flatMap((city) =>
    Object.entries(kinds)
      .filter(([, isKind]) => !stores.some((store) => store.city === city && isKind(store)))
      .map(([kind]) => `${city.name}: ${kind}`),
  );

  expect(missing).toEqual([]);
});

test("thousands of stores have unique ids, prices, and places where a shop can be", () => {
  const { storeById, stores } = createWorld({ seed: 1, storeCount: 5_000, today });
  const isOdd = ({ city, coordinates, lowestPrice, products }: Store) =>
    products.length === 0 ||
    !Number.isInteger(lowestPrice) ||
    lowestPrice <= 0 ||
    !isBuildable(coordinates) ||
    distanceInMetres(city.coordinates, coordinates) > 15_000;

  // A Map keeps one entry per key, so a repeated id would make it smaller than the store count.
  expect(storeById.size).toBe(5_000);
  expect(stores.filter(isOdd).map(({ id }) => id)).toEqual([]);
});
