import { playChanges } from "./changeStory";
import { happensOften, testStories } from "./testStories";

// The index brings screens, too, which need more than Node.
jest.mock("@/features/booking", () => ({
  ...jest.requireActual("@/features/booking/purchase/bookingErrors"),
  ...jest.requireActual("@/features/booking/changes/changeRules"),
  ...jest.requireActual("@/features/booking/changes/refundPlan"),
  ...jest.requireActual("@/features/booking/dates/reservationDates"),
  ...jest.requireActual("@/features/booking/products/products"),
}));
jest.mock("expo-localization", () => ({ getCalendars: () => [] }));

// What becomes of a paid booking: changed, moved, cancelled and replaced, on a bad network.
testStories({
  name: "CHANGE",
  title: "whatever happens to a paid booking, its money moves as shown, and it isn't lost",
  usually: 300,
  msEach: 100,
  play: playChanges,
  check: happensOften(1 / 100),
});
