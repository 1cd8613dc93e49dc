import { render, screen } from "@testing-library/react-native";

import type { Reservation } from "@/features/booking";

import { Header } from "./Header";

jest.mock("@/features/reservation/ReservationManagementProvider", () => ({
  useReservationManagement: () => ({ isReservationOwner: false }),
}));
jest.mock("@/features/store", () => ({ StorePicture: () => null }));

beforeEach(() => jest.useFakeTimers({ now: Date.parse("2027-03-01T12:00:00Z") }));
afterEach(() => jest.useRealTimers());

const door = (status: string) => ({ status });
const checkedInAt = "2027-03-01T10:30:00Z";

test.each([
  ["nobody has come yet", {}, /^Drop off today at 10:00/],
  ["the bags are inside", { checkedInAt }, /^Pick up today at 6:00/],
  [
    "one locker door has bags",
    { checkedInAt, lockers: [door("CHECKED_IN"), door("NEW")] },
    /^Pick up today at 6:00/,
  ],
  [
    "one locker door was emptied, and the other one is still to be used",
    { checkedInAt, lockers: [door("CHECKED_OUT"), door("NEW")] },
    /^Drop off today at 10:00/,
  ],
])("says what comes next: %s", (_, fields, expected) => {
  const reservation = {
    status: "CONFIRMED",
    checkInDate: "2027-03-01T10:00:00Z",
    checkOutDate: "2027-03-01T18:00:00Z",
    store: { city: { timezone: "Europe/London" } },
    ...fields,
  } as unknown as Reservation;
  render(<Header onGoBack={() => {}} reservation={reservation} />);
  expect(screen.getByText(expected)).toBeVisible();
});
