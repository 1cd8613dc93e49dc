import { playLockers } from "./lockerStory";
import { happensOften, testStories } from "./testStories";

// The feature's index also imports screens, which don't run in Node.
jest.mock("@/features/payments", () => jest.requireActual("@/features/payments/paymentMethods"));

// Two phones open two doors on a bad network. Some doors stick, or only claim to be open.
testStories({
  name: "LOCKER",
  title: "a press opens a door once, success is only shown if true, and the bags always come out",
  usually: 300,
  msEach: 200,
  play: playLockers,
  check: happensOften(1 / 5),
});
