/*
 * Checks the search against a world built from a fixed seed and date, so the stores it runs on
 * stay the same between runs. The tests cover order and paging, reach, lockers, favourites,
 * availability and room. They share one world and only read from it.
 */
import { createWorld } from "./createWorld";
import { searchNearby } from "./searchNearby";
import type { NearbySearch } from "./types";

const world = createWorld({ seed: 3, today: "2027-03-10" });
const kingsCross = { latitude: 51.5308, longitude: -0.1238 };
const noon = { checkInDate: "2027-03-11T12:00", checkOutDate: "2027-03-11T16:00", bags: 2 };
const now = new Date("2027-03-10T12:00Z");

/**
 * Changes replace whole fields, so a test that passes its own filter has to spread noon into it.
 */
const search = (changes: Partial<NearbySearch>) =>
  searchNearby(world, { coordinates: kingsCross, first: 100, filter: noon, now, ...changes }).hits;

// The last check relies on the full list fitting into the 100 hits that search asks for. If more
// stores matched, the page at its end would still have a successor.
test("the nearest stores come first, page by page", () => {
  const all = search({});
  const distances = all.map((hit) => hit.distance ?? NaN);
  const page = (skip: number) =>
    searchNearby(world, { coordinates: kingsCross, first: 10, skip, filter: noon, now });

  expect(distances).toEqual([...distances].sort((one, other) => one - other));
  expect([...page(0).hits, ...page(10).hits]).toEqual(all.slice(0, 20));
  expect(page(0).hasMore).toBe(true);
  expect(page(all.length - 10).hasMore).toBe(false);
});

// A missing distance becomes NaN, which fails the comparison instead of passing unnoticed.
test("only listed stores within reach are found", () => {
  const hits = search({ distance: 2_000, filter: { ...noon, includeLockers: true } });

  expect(hits.length).toBeGreaterThan(0);
  expect(hits.every((hit) => (hit.distance ?? NaN) <= 2_000)).toBe(true);
  expect(hits.every((hit) => hit.store.listing === "active")).toBe(true);
});

test("lockers are only found if the search asks for them", () => {
  const hasLocker = (includeLockers?: boolean) =>
    search({ filter: { ...noon, includeLockers } }).some((hit) => hit.store.type === "Locker");

  expect([hasLocker(), hasLocker(false), hasLocker(true)]).toEqual([false, false, true]);
});

// The Tokyo store is found from London because a search by ids has no default reach.
test("favourites are found wherever they are, but not once delisted", () => {
  const listed = world.stores.find(
    ({ city, listing }) => city.slug === "tokyo" && listing === "active",
  );
  const delisted = world.stores.find(({ listing }) => listing === "delisted");
  const ids = [listed?.id ?? "", delisted?.id ?? "", "nowhere-1"];

  expect(search({ ids }).map((hit) => hit.store.id)).toEqual([listed?.id]);
});

test("leaves out stores that can't accept the stay if asked to, and full ones if room counts", () => {
  const statuses = (capacityCheck: boolean) => [
    ...new Set(
      search({ filter: { ...noon, excludeUnavailable: true, capacityCheck } }).map(
        (hit) => hit.displayStatus,
      ),
    ),
  ];

  expect(statuses(true)).toEqual(["OPEN"]);
  expect(statuses(false).sort()).toEqual(["OPEN", "OUT_OF_CAPACITY"]);
});

// With capacity - 1 bags booked, the 2 bags of noon exceed the room by one. The second search
// doesn't exclude unavailable stores, so the full one is still among its hits.
test("other people's bookings take up room in a store", () => {
  const [nearest] = search({ filter: { ...noon, excludeUnavailable: true, capacityCheck: true } });
  const bookedAt = (id: string) => (id === nearest?.store.id ? nearest.store.capacity - 1 : 0);

  expect(search({ bookedAt }).find((hit) => hit.store === nearest?.store)?.displayStatus).toBe(
    "OUT_OF_CAPACITY",
  );
});
