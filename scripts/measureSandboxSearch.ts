// Measures how long the sandbox's search takes among 5,000 stores.
// npm run measure:sandbox
import { NearbyStorageSpotsDocument } from "../api/generated/documents";
import { startSandbox } from "../sandbox/testing";
import { createWorld } from "../sandbox/world";

const LIMIT_MS = 50;
const STORE_COUNT = 5_000;
const ROUNDS = 5;

async function main() {
  const sandbox = await startSandbox({ stores: STORE_COUNT });
  const { cities } = createWorld({ seed: 1, storeCount: 0 });
  const stay = { checkInDate: "2027-03-10T11:00", checkOutDate: "2027-03-10T16:00", bags: 2 };

  const search = async ({ latitude, longitude }: { latitude: number; longitude: number }) => {
    const start = performance.now();
    const response = await fetch(`${sandbox.url}/?operationName=NearbyStorageSpots`, {
      method: "POST",
      headers: { "content-type": "application/json" },
      body: JSON.stringify({
        query: String(NearbyStorageSpotsDocument),
        operationName: "NearbyStorageSpots",
        variables: { latitude, longitude, first: 100, filter: { ...stay, includeLockers: true } },
      }),
    });
    const { data } = (await response.json()) as {
      data: { stores: { edges: unknown[] } };
    };
    const found = data.stores.edges.length;
    if (found !== 100) throw new Error(`Found ${found} stores`);
    return performance.now() - start;
  };

  const times: number[] = [];
  for (let round = 0; round <= ROUNDS; round += 1) {
    for (const { coordinates } of cities) {
      const time = await search(coordinates);
      // Don't count the first round: the process is still warming up.
      if (round > 0) times.push(time);
    }
  }
  await sandbox.stop();

  times.sort((one, other) => one - other);
  const median = times[Math.floor(times.length / 2)] ?? Infinity;
  const slowest = times.at(-1) ?? Infinity;
  console.log(
    `100 nearest of ${STORE_COUNT} with opening status: ${median.toFixed(1)} ms, ` +
      `slowest ${slowest.toFixed(1)} ms (limit ${LIMIT_MS} ms)`,
  );
  // Other programs may slow a few answers, but not half of them.
  if (median > LIMIT_MS) process.exitCode = 1;
}

void main();
