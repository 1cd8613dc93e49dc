import { renderHook } from "@testing-library/react-native";

import { useBookingRead } from "./useBookingRead";

const mockRefetch = jest.fn();
jest.mock("@/features/reservation", () => ({ useReservation: () => ({ refetch: mockRefetch }) }));

test("loading the booking ends after a while, even if the network doesn't come back", async () => {
  jest.useFakeTimers();
  mockRefetch.mockReturnValue(new Promise(() => {}));
  const { result } = renderHook(() => useBookingRead());
  const ended = jest.fn();
  void result.current().then(ended);
  await jest.advanceTimersByTimeAsync(10_000);
  expect(ended).toHaveBeenCalled();
});
