import { createWorld, searchNearby, type StoreFilter } from "../sandbox/world";

const LIMIT_MS = 50;
const STORE_COUNT = 5_000;
const ROUNDS = 5;

// A plain Wednesday: what is open must not depend on the day of the measurement.
const now = new Date("2027-03-10T08:00Z");
const dates = { checkInDate: "2027-03-10T11:00", checkOutDate: "2027-03-10T16:00", bags: 2 };

const searches: Record<string, StoreFilter> = {
  "with opening status for my dates": { ...dates, includeLockers: true },
  "that can take the stay": { ...dates, excludeUnavailable: true, capacityCheck: true },
};

const world = createWorld({ seed: 1, storeCount: STORE_COUNT, today: "2027-03-10" });

for (const [name, filter] of Object.entries(searches)) {
  const times = Array.from({ length: ROUNDS }, () => world.cities)
    .flat()
    .map(({ coordinates }) => {
      const start = performance.now();
      const { hits } = searchNearby(world, { coordinates, first: 100, filter, now });
      if (hits.length !== 100) throw new Error(`Only ${hits.length} stores found`);
      return performance.now() - start;
    })
    .sort((one, other) => one - other);
  const median = times[Math.floor(times.length / 2)] ?? Infinity;
  const slowest = times[times.length - 1] ?? Infinity;
  console.log(
    `100 nearest of ${STORE_COUNT} ${name}: ${median.toFixed(1)} ms, slowest ${slowest.toFixed(1)} ms (limit ${LIMIT_MS} ms)`,
  );
  // A single slow answer can be the machine's; half of them can't.
  if (median > LIMIT_MS) process.exitCode = 1;
}
