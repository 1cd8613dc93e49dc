import { playKiosk } from "./kioskStory";
import { happensOften, testStories } from "./testStories";

// The index brings screens, too, which need more than Node.
jest.mock("@/features/payments", () => jest.requireActual("@/features/payments/paymentMethods"));

// Fifty guests in a row at one tablet, who leave at any moment and come back.
testStories({
  name: "KIOSK",
  title: "one wish is one charge, and nobody pays for somebody else",
  usually: 100,
  msEach: 1000,
  play: playKiosk,
  check: happensOften(1),
});
