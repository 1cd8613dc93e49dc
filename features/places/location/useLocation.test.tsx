import { QueryClient, QueryClientProvider } from "@tanstack/react-query";
import { act, renderHook } from "@testing-library/react-native";
import type { PropsWithChildren } from "react";

import { usePlaceSearch } from "../placeSearch";
import { LocationPermissions } from "./locationPermissions";
import { locationService } from "./sdk";
import type { LocationPermission } from "./types";
import { useLocation } from "./useLocation";

const permission = (
  status: LocationPermission["status"],
  canAskAgain = true,
): LocationPermission => ({
  status,
  granted: status === "granted",
  canAskAgain,
  expires: "never",
});

function renderLocation() {
  const client = new QueryClient({ defaultOptions: { queries: { gcTime: Infinity } } });
  const wrapper = ({ children }: PropsWithChildren) => (
    <QueryClientProvider client={client}>{children}</QueryClientProvider>
  );
  return renderHook(useLocation, { wrapper }).result;
}

const searchByGeolocation = jest.fn(async () => {});

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(console, "info").mockImplementation(() => {});
  LocationPermissions.permissions = permission("undetermined");
  usePlaceSearch.setState({ searchByGeolocation });
  searchByGeolocation.mockClear();
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test.each<
  [string, LocationPermission, LocationPermission, { asks: 0 | 1; finds: 0 | 1; opens: 0 | 1 }]
>([
  [
    "searches at once with the permission",
    permission("granted"),
    permission("granted"),
    { asks: 0, finds: 1, opens: 0 },
  ],
  [
    "asks who was never asked, however long they think",
    permission("undetermined"),
    permission("granted"),
    { asks: 1, finds: 1, opens: 0 },
  ],
  [
    "accepts a refusal",
    permission("denied"),
    permission("denied", false),
    { asks: 1, finds: 0, opens: 0 },
  ],
  [
    "asks again who has allowed it only once",
    permission("denied", false),
    permission("granted"),
    { asks: 1, finds: 1, opens: 0 },
  ],
  [
    "leads to the settings when the system doesn't ask",
    permission("denied", false),
    permission("denied", false),
    { asks: 1, finds: 0, opens: 1 },
  ],
])("near me %s", async (_, held, answer, { asks, finds, opens }) => {
  jest.spyOn(locationService, "getPermission").mockResolvedValue(held);
  const request = jest
    .spyOn(locationService, "requestPermission")
    .mockImplementation(() => new Promise((resolve) => setTimeout(resolve, 60_000, answer)));
  const openExternalSettings = jest.fn();
  const onFinish = jest.fn();
  const location = renderLocation();

  await act(async () => {
    const done = location.current.onPressNearMeAction({ openExternalSettings, onFinish });
    await jest.advanceTimersByTimeAsync(61_000);
    await done;
  });

  expect(request).toHaveBeenCalledTimes(asks);
  expect(searchByGeolocation).toHaveBeenCalledTimes(finds);
  expect(onFinish).toHaveBeenCalledTimes(finds);
  expect(openExternalSettings).toHaveBeenCalledTimes(opens);
});
