import { onlineManager } from "@tanstack/react-query";
import { act, renderHook } from "@testing-library/react-native";

import type { Reservation } from "@/features/booking";
import { queryCacheClient } from "@tarvik/query-cache/queryCacheClient";
import { QueryCacheProvider } from "@tarvik/query-cache/QueryCacheProvider";

import { getEditedStay } from "./editRules";
import { useReconciledPrice } from "./useReconciledPrice";

const reservation = {
  id: "R1",
  status: "CONFIRMED",
  bags: 2,
  checkInDate: "2026-05-01T14:00:00Z",
  checkOutDate: "2026-05-01T18:00:00Z",
  store: { city: { timezone: "America/New_York" } },
} as Reservation;
const stay = getEditedStay(reservation, {
  extraProducts: [{ type: "BAG_STANDARD", quantity: 1 }],
});

test("without a network the sheet says so, and a press ends instead of waiting for one", async () => {
  jest.useFakeTimers();
  for (const level of ["info", "warn", "error"] as const) {
    jest.spyOn(console, level).mockImplementation(() => {});
  }
  jest.spyOn(globalThis, "fetch").mockRejectedValue(new TypeError("Failed to fetch"));
  onlineManager.setOnline(false);
  const { result, unmount } = renderHook(() => useReconciledPrice(reservation, stay, true), {
    wrapper: QueryCacheProvider,
  });
  await act(() => jest.advanceTimersByTimeAsync(3000));
  expect(result.current).toMatchObject({ hasFailed: true, isLoading: false });

  const ended = jest.fn();
  result.current.askTerms().catch(ended);
  await act(() => jest.advanceTimersByTimeAsync(3000));
  expect(ended).toHaveBeenCalled();

  unmount();
  onlineManager.setOnline(true);
  queryCacheClient.clear();
});
