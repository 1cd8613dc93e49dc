import { playStory } from "./bookingStory";
import { testStories } from "./testStories";

// These bring native parts, which don't run in Node.
jest.mock("@tarvik/analytics/analytics", () => ({ Analytics: { track() {}, identify() {} } }));
jest.mock("@tarvik/datadog/datadog", () => ({ Datadog: { async addAction() {} } }));

// Random people book on a phone with a bad network. The back end goes by its own rules.
testStories({
  name: "BOOKING",
  title: "people pay once for each booking that they want, at the price shown, and can find it",
  usually: 300,
  msEach: 200,
  play: playStory,
  check(outcomes) {
    const total = (key: "charges" | "followedUp" | "lostReplies" | "resumed") =>
      outcomes.reduce((sum, { tally }) => sum + tally[key], 0);
    expect(total("charges")).toBeGreaterThan(outcomes.length / 2);
    expect(total("lostReplies")).toBeGreaterThan(outcomes.length);
    expect(total("followedUp")).toBeGreaterThan(outcomes.length / 20);
    expect(total("resumed")).toBeGreaterThan(outcomes.length / 20);
    const ways = outcomes.flatMap(({ tally }) => Object.keys(tally.ways));
    for (const way of ["a card", "new a card", "PayPal", "reception"]) expect(ways).toContain(way);
  },
});
