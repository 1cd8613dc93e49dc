import { type ChangeOutcome, playChanges } from "./changeStory";

// The index brings screens, too, which need more than Node.
jest.mock("@/features/booking", () => ({
  ...jest.requireActual("@/features/booking/checkout/bookingErrors"),
  ...jest.requireActual("@/features/booking/changes/refundPlan"),
}));
jest.mock("expo-localization", () => ({ getCalendars: () => [] }));

// What becomes of a paid booking: changed, moved, cancelled and replaced, on a bad network.
// CHANGE_STORIES=10000 plays more of them, CHANGE_STORY=123 prints a single one.

const single = Number(process.env.CHANGE_STORY ?? 0);
const count = Number(process.env.CHANGE_STORIES ?? 300);

test(
  "whatever happens to a paid booking, its money moves as shown, and it isn't lost",
  async () => {
    const total: Partial<ChangeOutcome["tally"]> = {};
    for (let seed = single || 1; seed <= (single || count); seed++) {
      const { log, problems, tally } = await playChanges(seed);
      if (single) console.log([...log, ...problems].join("\n"));
      else if (problems.length > 0) {
        throw new Error([`Story ${seed}:`, ...log, "", ...problems].join("\n"));
      }
      for (const [name, number] of Object.entries(tally) as [keyof typeof tally, number][])
        total[name] = (total[name] ?? 0) + number;
    }
    if (single) return;
    if (process.env.CHANGE_STORIES) console.log(total);
    // The stories must be about something: all of this does happen in them.
    for (const [name, number] of Object.entries(total)) {
      expect({ name, isOften: number > count / 20 }).toEqual({ name, isOften: true });
    }
  },
  Math.max(60_000, count * 100),
);
