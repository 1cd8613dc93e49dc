import { playLockers } from "./lockerStory";
import { happensOften, testStories } from "./testStories";

// The index brings screens, too, which need more than Node.
jest.mock("@/features/payments", () => jest.requireActual("@/features/payments/paymentMethods"));

// Two phones before two doors, on a bad network, with doors that stick or only claim to be open.
testStories({
  name: "LOCKER",
  title: "one press opens a door once, no success is made up, and the bags always come out",
  usually: 300,
  msEach: 200,
  play: playLockers,
  check: happensOften(1 / 5),
});
