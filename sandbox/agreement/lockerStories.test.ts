import { type LockerOutcome, playLockers } from "./lockerStory";

// The index brings screens, too, which need more than Node.
jest.mock("@/features/payments", () => jest.requireActual("@/features/payments/paymentMethods"));

// Two phones before two doors, on a bad network, with doors that stick or only claim to be open.
// LOCKER_STORIES=10000 plays more stays, LOCKER_STORY=123 prints a single one.

const single = Number(process.env.LOCKER_STORY ?? 0);
const count = Number(process.env.LOCKER_STORIES ?? 300);

test(
  "one press opens a door once, no success is made up, and the bags always come out",
  async () => {
    const total: Partial<LockerOutcome["tally"]> = {};
    for (let seed = single || 1; seed <= (single || count); seed++) {
      const { log, problems, tally } = await playLockers(seed);
      if (single) console.log(log.join("\n"));
      if (problems.length > 0) {
        throw new Error([`Story ${seed}:`, ...log, "", ...problems].join("\n"));
      }
      for (const [name, number] of Object.entries(tally) as [keyof typeof tally, number][])
        total[name] = (total[name] ?? 0) + number;
    }
    if (single) return;
    // The stays must be about something: all of this does happen in them.
    for (const [name, number] of Object.entries(total)) {
      expect({ name, isOften: number > count / 5 }).toEqual({ name, isOften: true });
    }
  },
  Math.max(120_000, count * 200),
);
