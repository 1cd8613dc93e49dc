import { playKiosk } from "./kioskStory";
import { happensOften, testStories } from "./testStories";

// The feature's index also imports screens, which don't run in Node.
jest.mock("@/features/payments", () => jest.requireActual("@/features/payments/paymentMethods"));

// Fifty guests use one tablet in a row. They leave at any moment, and some come back.
testStories({
  name: "KIOSK",
  title: "guests pay once for each booking that they want, and never for somebody else",
  usually: 100,
  msEach: 1000,
  play: playKiosk,
  check: happensOften(1),
});
