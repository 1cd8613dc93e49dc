import { playStory, type StoryOutcome } from "./bookingStory";

// Many short lives of a phone with a bad network, played against the back end's own rules.
// BOOKING_STORIES=5000 plays more of them, BOOKING_STORY=123 prints a single one.

const single = Number(process.env.BOOKING_STORY ?? 0);
const count = Number(process.env.BOOKING_STORIES ?? 300);

test(
  "whatever happens, one wish is one booking at the price shown, and it can be found",
  async () => {
    const outcomes: StoryOutcome[] = [];
    for (let seed = single || 1; seed <= (single || count); seed++) {
      const outcome = await playStory(seed);
      if (single) console.log(outcome.log.join("\n"));
      if (outcome.problems.length > 0) {
        throw new Error([`Story ${seed}:`, ...outcome.log, "", ...outcome.problems].join("\n"));
      }
      outcomes.push(outcome);
    }
    if (single) return;

    // The stories must be about something: these things do happen in them.
    const total = (key: "charges" | "followedUp" | "lostReplies") =>
      outcomes.reduce((sum, { tally }) => sum + tally[key], 0);
    expect(total("charges")).toBeGreaterThan(count / 2);
    expect(total("lostReplies")).toBeGreaterThan(count);
    expect(total("followedUp")).toBeGreaterThan(count / 20);
    const ways = outcomes.flatMap(({ tally }) => Object.keys(tally.ways));
    for (const way of ["a card", "new a card", "PayPal", "reception"]) expect(ways).toContain(way);
  },
  Math.max(60_000, count * 200),
);
