import { playChanges } from "./changeStory";
import { happensOften, testStories } from "./testStories";

// The feature's index also imports screens, which don't run in Node.
jest.mock("@/features/booking", () => ({
  ...jest.requireActual("@/features/booking/purchase/bookingErrors"),
  ...jest.requireActual("@/features/booking/changes/changeRules"),
  ...jest.requireActual("@/features/booking/changes/refundPlan"),
  ...jest.requireActual("@/features/booking/dates/reservationDates"),
  ...jest.requireActual("@/features/booking/products/products"),
}));
jest.mock("expo-localization", () => ({ getCalendars: () => [] }));

// On a bad network, a paid booking is changed, moved, cancelled and replaced.
testStories({
  name: "CHANGE",
  title: "whatever happens to a paid booking, only the money shown moves, and it isn't lost",
  usually: 300,
  msEach: 100,
  play: playChanges,
  check: happensOften(1 / 100),
});
