import { act, fireEvent, render, screen } from "@testing-library/react-native";
import { DateTime } from "luxon";

import type { Reservation } from "@/features/booking";

import { LockerActionsModal } from "./LockerActionsModal";

const mockOpenDoor = jest.fn(async (): Promise<string> => "unanswered");
jest.mock("./useDoorRequests", () => ({
  useDoorRequests: () => ({ openDoor: mockOpenDoor, isBusy: () => false }),
}));
jest.mock("@/features/reservation", () => ({
  useReservationSupport: () => ({ createConversation: async () => {} }),
}));

const locker = { externalReservationId: "door", lockerDoor: "7", status: "CHECKED_IN" } as const;
const now = DateTime.fromISO("2027-06-09T10:00:30", { zone: "utc" });
const tap = (name: string) => fireEvent.press(screen.getByText(name));

function openSheet({ endsIn }: { endsIn: number }) {
  const reservation = {
    id: "stay",
    checkInDate: now.minus({ hours: 4 }).toISO(),
    checkOutDate: now.plus({ seconds: endsIn }).toISO(),
    store: { city: { timezone: "UTC" } },
    lockers: [locker],
  } as unknown as Reservation;
  render(
    <LockerActionsModal visible reservation={reservation} locker={locker} onDismiss={() => {}} />,
  );
}

beforeEach(() => {
  jest.useFakeTimers({ now: now.toMillis() });
  mockOpenDoor.mockClear();
});
afterEach(() => jest.useRealTimers());

test("a double tap doesn't end the stay", () => {
  openSheet({ endsIn: 3600 });
  tap("Yes, I'm picking up all my items");
  expect(mockOpenDoor).not.toHaveBeenCalled();

  act(() => jest.advanceTimersByTime(500));
  tap("Yes, I'm picking up all my items");
  expect(mockOpenDoor).toHaveBeenCalledWith(locker, "empty");
});

test("a double tap doesn't end the stay either if the first one leads to another question", async () => {
  openSheet({ endsIn: -10 });
  act(() => jest.advanceTimersByTime(500));
  mockOpenDoor.mockResolvedValueOnce("refused");
  await act(async () => tap("No, just getting something"));
  expect(mockOpenDoor).toHaveBeenLastCalledWith(locker, "visit");
  tap("Open door");
  expect(mockOpenDoor).toHaveBeenCalledTimes(1);

  act(() => jest.advanceTimersByTime(500));
  tap("Open door");
  expect(mockOpenDoor).toHaveBeenLastCalledWith(locker, "empty");
});

test.each([
  ["a phone whose clock is hours ahead", -6 * 3600, "done"],
  ["a door that is stuck during the stay", 3600, "refused"],
])("%s doesn't end the stay", async (_, endsIn, answer) => {
  openSheet({ endsIn });
  act(() => jest.advanceTimersByTime(500));
  mockOpenDoor.mockResolvedValueOnce(answer);
  await act(async () => tap("No, just getting something"));
  expect(mockOpenDoor).toHaveBeenCalledWith(locker, "visit");
  expect(screen.queryByText("Open door")).toBeNull();
});
