import { Analytics } from "@tarvik/analytics/analytics";
import { IcuTranslatorProvider } from "@tarvik/i18n/icuTranslator";
import { parseOpeningHours } from "@tarvik/opening-hours/parseOpeningHours";
import { DateTime } from "@tarvik/utils/dateTime";
import { renderHook } from "@testing-library/react-native";

import { useNearbyStores } from "../nearby/useNearbyStores";
import { useUnavailabilityStatus } from "./useUnavailabilityStatus";

const openingHours = parseOpeningHours([
  { dayOfWeek: 0, openTime: "09:00:00", closeTime: "17:00:00" },
]);
const mockStore = { id: "store", openingInfo: { openingHours, openingHourExceptions: [] } };

jest.mock("../storageSpot/StorageSpotProvider", () => ({ useStorageSpot: () => mockStore }));
jest.mock("../nearby/useNearbyStores", () => ({ useNearbyStores: jest.fn() }));

const track = jest.spyOn(Analytics, "track").mockImplementation(() => {});
beforeEach(() => track.mockClear());

/** On a Monday, picked up after closing. */
const dates = {
  checkIn: DateTime.fromISO("2027-03-01T10:00"),
  checkOut: DateTime.fromISO("2027-03-01T18:00"),
};

/** `distances` are those of the stores nearby. 0 stands for the store itself. */
function refuse(priceQuoteError: string | undefined, distances: number[]) {
  jest.mocked(useNearbyStores).mockReturnValue({
    loading: false,
    isUnasked: false,
    stores: distances.map((distance) => ({ id: distance || "store", distance })) as never,
  });
  const { result } = renderHook(() => useUnavailabilityStatus({ priceQuoteError, dates }), {
    wrapper: IcuTranslatorProvider,
  });
  return result.current;
}

test.each([
  ["Encountered unavailable store", [0, 120, 300], { closestStore: 120, numberOfStores: 2 }],
  ["Encountered unavailable store with no alternatives", [0], {}],
])("a refused stay: %s", (event, distances, properties) => {
  const status = refuse("store_is_closed_on_dates", distances);

  expect(status.reasonMessage).toMatch(/Change your pickup time/);
  expect(track.mock.calls).toEqual([
    [
      event,
      {
        storeId: "store",
        reason: "store_is_closed_on_dates",
        isOpenAtCheckIn: true,
        isOpenAtCheckOut: false,
        ...properties,
      },
    ],
  ]);
});

test("a lost connection is no refusal", () => {
  expect(refuse("Network request failed", []).isUnavailable).toBe(false);
  expect(track).not.toHaveBeenCalled();
});
