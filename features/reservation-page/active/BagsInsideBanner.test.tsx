import { act, fireEvent, render, screen } from "@testing-library/react-native";

import type { Reservation } from "@/features/booking";
import { queryCacheClient } from "@tarvik/query-cache/queryCacheClient";

import { BagsInsideBanner } from "./BagsInsideBanner";

let mockOpenedDoors: string[] = [];
jest.mock("@/features/reservation-management", () => ({
  useOpenedDoors: () => mockOpenedDoors,
  useEmptiedDoors: () => () => {
    mockOpenedDoors = [];
  },
}));

const HOUR_MS = 3_600_000;
const pickUp = Date.parse("2027-03-01T18:00:00Z");

// At this store only the clock checks in, and nobody ever reports a pick-up.
const booking = {
  id: "R1",
  status: "CONFIRMED",
  checkedInAt: "2027-03-01T10:00:00Z",
  checkInSource: "AUTO",
  checkOutDate: new Date(pickUp).toISOString(),
} as unknown as Reservation;

/** Opens the booking's page as after a new start of the app. */
async function readPage(fields: object = {}) {
  queryCacheClient.clear();
  const { unmount } = render(<BagsInsideBanner reservation={{ ...booking, ...fields }} />);
  await act(() => jest.advanceTimersByTimeAsync(10));
  return { unmount, isAsking: screen.queryByText(/may still be inside/) !== null };
}

beforeEach(() => jest.useFakeTimers({ now: pickUp }));
afterEach(() => jest.useRealTimers());

test.each([
  ["CONFIRMED", 1, false],
  ["CONFIRMED", 72, true],
  ["CONFIRMED", 31 * 24, false],
  ["CANCELLED", 1, true],
  ["CANCELLED", 31 * 24, false],
])("a %s booking %i hours after the pick-up time", async (status, hours, isAsking) => {
  jest.setSystemTime(pickUp + hours * HOUR_MS);
  expect((await readPage({ status })).isAsking).toBe(isAsking);
});

test("a customer who has the bags says so once, until the stay gets longer", async () => {
  jest.setSystemTime(pickUp + 72 * HOUR_MS);
  const { unmount } = await readPage();
  fireEvent.press(screen.getByRole("button", { name: "I have my bags" }));
  await act(() => jest.advanceTimersByTimeAsync(10));
  expect(screen.queryByText(/may still be inside/)).toBeNull();
  unmount();

  const again = await readPage();
  expect(again.isAsking).toBe(false);
  again.unmount();
  expect((await readPage({ id: "R2" })).isAsking).toBe(true);
  const checkOutDate = new Date(pickUp + 24 * HOUR_MS).toISOString();
  expect((await readPage({ checkOutDate })).isAsking).toBe(true);
});

test("a cancelled booking's page says that it is cancelled, also once the customer has the bags", async () => {
  const lockers = [{ status: "CHECKED_OUT" }, { status: "CANCELLED" }];
  const fields = { id: "R4", status: "CANCELLED", checkInSource: "CUSTOMER", bags: 2, lockers };
  queryCacheClient.clear();
  render(<BagsInsideBanner hasTitle reservation={{ ...booking, ...fields } as Reservation} />);
  await act(() => jest.advanceTimersByTimeAsync(10));
  fireEvent.press(screen.getByRole("button", { name: "I have my bags" }));
  await act(() => jest.advanceTimersByTimeAsync(10));
  expect(screen.queryByText(/may still be inside/)).toBeNull();
  expect(screen.getByText("Your booking has been cancelled")).toBeTruthy();
});

test("a customer who emptied a door that had reset isn't asked again", async () => {
  mockOpenedDoors = ["door-2"];
  const lockers = [{ status: "CHECKED_OUT" }, { status: "CANCELLED" }];
  await readPage({ id: "R3", checkedOutAt: "2027-03-01T17:00:00Z", bags: 2, lockers });
  const haveBags = () => screen.getAllByText("I have picked up my bags").at(-1)!;
  fireEvent.press(haveBags());
  await act(() => jest.advanceTimersByTimeAsync(500));
  fireEvent.press(haveBags());
  await act(() => jest.advanceTimersByTimeAsync(500));
  expect(mockOpenedDoors).toEqual([]);
  expect(screen.queryByText(/may still be inside/)).toBeNull();
});
