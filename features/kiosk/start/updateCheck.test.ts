import { createUpdateCheck } from "./updateCheck";

const HOUR = 3600;

/** Simulates a tablet that checks once a minute, as the start screen does. */
function setUp(stored: string | null) {
  let time = 1_000_000_000;
  let kept = stored;
  let isNew = false;
  let restarts = 0;
  let loads = 0;
  let isNobodyThere = true;
  const check = createUpdateCheck({
    read: async () => kept,
    write: async (text) => void (kept = text),
    async loadUpdate() {
      loads++;
      return isNew;
    },
    async restart() {
      restarts++;
      isNew = false;
    },
    now: () => time,
    log: () => {},
    report: (text) => {
      throw new Error(text);
    },
  });
  return {
    publish: () => (isNew = true),
    setThere: (isThere: boolean) => (isNobodyThere = !isThere),
    async pass(minutes: number) {
      for (let minute = 0; minute < minutes; minute++) {
        time += 60_000;
        await check(HOUR, () => isNobodyThere);
      }
    },
    counts: () => ({ loads, restarts }),
  };
}

test.each([[null], ["null"], [String(1_000_000_000 - 3601_000)]])(
  "last checked at %p: checks at once, and restarts only for an update",
  async (stored) => {
    const tablet = setUp(stored);
    await tablet.pass(1);
    expect(tablet.counts()).toEqual({ loads: 1, restarts: 0 });
    tablet.publish();
    await tablet.pass(59);
    expect(tablet.counts()).toEqual({ loads: 1, restarts: 0 });
    await tablet.pass(2);
    expect(tablet.counts()).toEqual({ loads: 2, restarts: 1 });
  },
);

test("nobody is interrupted: the update waits until they have gone", async () => {
  const tablet = setUp(null);
  tablet.publish();
  tablet.setThere(true);
  await tablet.pass(90);
  expect(tablet.counts()).toEqual({ loads: 1, restarts: 0 });
  tablet.setThere(false);
  await tablet.pass(1);
  expect(tablet.counts()).toEqual({ loads: 1, restarts: 1 });
});

test("an idle day asks once an hour", async () => {
  const tablet = setUp(null);
  await tablet.pass(24 * 60);
  expect(tablet.counts()).toEqual({ loads: 24, restarts: 0 });
});
