import { playStory } from "./bookingStory";
import { testStories } from "./testStories";

// Many short lives of a phone with a bad network, played against the back end's own rules.
testStories({
  name: "BOOKING",
  title: "whatever happens, one wish is one booking at the price shown, and it can be found",
  usually: 300,
  msEach: 200,
  play: playStory,
  check(outcomes) {
    const total = (key: "charges" | "followedUp" | "lostReplies") =>
      outcomes.reduce((sum, { tally }) => sum + tally[key], 0);
    expect(total("charges")).toBeGreaterThan(outcomes.length / 2);
    expect(total("lostReplies")).toBeGreaterThan(outcomes.length);
    expect(total("followedUp")).toBeGreaterThan(outcomes.length / 20);
    const ways = outcomes.flatMap(({ tally }) => Object.keys(tally.ways));
    for (const way of ["a card", "new a card", "PayPal", "reception"]) expect(ways).toContain(way);
  },
});
