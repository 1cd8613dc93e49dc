import { useSearchCountry } from "@tarvik/flags/useSearchCountry";
import { useIsShownToAsk } from "@tarvik/navigation/useScreenFocus";
import { queryCacheClient } from "@tarvik/query-cache/queryCacheClient";
import { QueryCacheProvider } from "@tarvik/query-cache/QueryCacheProvider";
import { DateTime } from "@tarvik/utils/dateTime";
import { act, renderHook, waitFor } from "@testing-library/react-native";

import { useBasket } from "../basket/useBasket";
import { getRelevantHoliday, getStorePlaceId, isStoreNewOnTarvik } from "../storageSpot/storeFacts";
import { DEFAULT_FILTERS } from "./searchFilters";
import { useNearbyStores } from "./useNearbyStores";

jest.mock("@tarvik/navigation/useScreenFocus", () => ({ useIsShownToAsk: jest.fn() }));

/** Noon in Lima is midnight in Krasnoyarsk. */
const openingHours = Array.from({ length: 7 }, (_, dayOfWeek) => ({
  dayOfWeek,
  openTime: "09:00:00",
  closeTime: "17:00:00",
}));
const city = (timezone: string) => ({ country: "Peru", currency: "PEN", timezone });
const inLima = { openingHours, city: city("America/Lima") };
const inKrasnoyarsk = { openingHours, city: city("Asia/Krasnoyarsk") };
const nodes = [
  { id: "far", distance: 900, displayStatus: "OPEN", ...inLima },
  { id: "broken", tags: "none", ...inLima },
  { id: "near", distance: 100, displayStatus: "CLOSED", ...inKrasnoyarsk },
];

const wrapper = QueryCacheProvider;
const paris = { latitude: 48.86, longitude: 2.34 };
const request = jest.spyOn(globalThis, "fetch");

beforeEach(() => {
  jest.spyOn(Date, "now").mockReturnValue(Date.parse("2026-05-05T12:04:00-05:00"));
  for (const level of ["info", "error"] as const) {
    jest.spyOn(console, level).mockImplementation(() => {});
  }
  jest.mocked(useIsShownToAsk).mockReturnValue(true);
  request.mockReset().mockImplementation(async () => {
    const edges = nodes.map((node) => ({ node }));
    return new Response(JSON.stringify({ data: { stores: { edges } } }));
  });
});

afterAll(() => queryCacheClient.clear());

test("lists what is around, without a broken store and what the filters drop", async () => {
  const onSuccess = jest.fn();
  const filters = { ...DEFAULT_FILTERS, openNow: true };
  const request = { coordinates: paris, filters, onSuccess, parseMode: "lite" as const };
  const { result } = renderHook(() => useNearbyStores(request), { wrapper });
  await waitFor(() => expect(result.current.loading).toBe(false));

  // Each store is judged by its own clock, whatever the device's.
  expect(result.current.stores.map(({ id }) => id)).toEqual(["far"]);
  expect(onSuccess).toHaveBeenCalledTimes(1);
  expect(onSuccess.mock.calls[0][0]).toMatchObject({
    aggregates: {
      total: 2,
      closestSpot: { id: "near" },
      firstOnList: { id: "far" },
      totalByDisplayStatus: { OPEN: 1, CLOSED: 1 },
    },
    stores: [{ id: "far" }, { id: "near" }],
  });
  expect(useSearchCountry.getState().country).toBe("Peru");
});

test("keeps the list on screen while it asks what is open by now", async () => {
  const options = { coordinates: paris, first: 9 };
  const { result, rerender } = renderHook(() => useNearbyStores(options), { wrapper });
  await waitFor(() => expect(result.current.stores).toHaveLength(2));

  let answer = (_: Response) => {};
  request.mockReturnValue(new Promise((resolve) => (answer = resolve)));
  jest.mocked(Date.now).mockReturnValue(Date.parse("2026-05-05T18:00:00-05:00"));
  rerender({});
  await waitFor(() => expect(request).toHaveBeenCalledTimes(2));
  expect(result.current).toMatchObject({ loading: false, stores: [{ id: "far" }, { id: "near" }] });
  act(() => answer(Response.json({ data: { stores: { edges: [] } } })));
  await waitFor(() => expect(result.current.stores).toEqual([]));
});

test.each([
  ["by a few streets", { latitude: 48.865, longitude: 2.345 }, 2],
  ["to another city", { latitude: 51.5, longitude: -0.1 }, 0],
])("after a move %s, the old stores are shown only if they are near", async (_, place, count) => {
  const options = { first: 11, keepPreviousData: true };
  const { result, rerender } = renderHook(
    (coordinates: typeof paris) => useNearbyStores({ ...options, coordinates }),
    { wrapper, initialProps: paris },
  );
  await waitFor(() => expect(result.current.stores).toHaveLength(2));
  request.mockReturnValue(new Promise(() => {}));
  rerender(place);
  expect(result.current.stores).toHaveLength(count);
});

test("near a known store, the current time is taken from its clock", async () => {
  const near = { city: city("America/Los_Angeles") };
  renderHook(() => useNearbyStores({ coordinates: paris, first: 12, near }), { wrapper });
  await waitFor(() => expect(request).toHaveBeenCalled());
  const { variables } = JSON.parse(String(request.mock.lastCall?.[1]?.body));
  expect(variables.filter.checkInDate).toBe("2026-05-05T10:00:00");
});

test("asks about the current time until the customer chooses dates", async () => {
  const datesAsked = () => {
    const { variables } = JSON.parse(String(request.mock.lastCall?.[1]?.body));
    return [variables.filter.checkInDate, variables.filter.checkOutDate];
  };
  const options = { coordinates: paris, first: 10 };
  const { rerender } = renderHook(() => useNearbyStores(options), { wrapper });
  await waitFor(() => expect(request).toHaveBeenCalledTimes(1));
  const [from, to] = datesAsked();
  expect(from).toBe(to);

  const checkIn = DateTime.fromISO("2026-06-01T10:00");
  useBasket.getState().updateDates({ checkIn, checkOut: checkIn.plus({ hours: 4 }) });
  rerender({});
  await waitFor(() => expect(request).toHaveBeenCalledTimes(2));
  expect(datesAsked()).toEqual([
    expect.stringContaining("2026-06-01T10:00"),
    expect.stringContaining("2026-06-01T14:00"),
  ]);
});

test.each([
  ["a point on the equator", { coordinates: { latitude: 0, longitude: 2 } }, true],
  ["no point", {}, true],
  ["a request to wait", { coordinates: paris, skip: true }, true],
  ["a screen below another", { coordinates: paris }, false],
])("asks nothing with %s", (_, options, isFocused) => {
  jest.mocked(useIsShownToAsk).mockReturnValue(isFocused);
  const { result } = renderHook(() => useNearbyStores({ ...options, first: 7 }), { wrapper });
  expect(result.current).toMatchObject({ loading: false, stores: [] });
  expect(request).not.toHaveBeenCalled();
});

test("small facts about stores", () => {
  expect([4, 5].map(isStoreNewOnTarvik)).toEqual([true, false]);
  expect(getStorePlaceId({ gmbExternalId: "own", gmbLocationPlaceId: "place" })).toBe("own");
  expect(getStorePlaceId({ gmbExternalId: null, gmbLocationPlaceId: "place" })).toBe("place");
});

test.each([
  ["before closing", "2026-05-01T16:00", [], { name: "Labour Day", isConfirmed: false }],
  ["after closing", "2026-05-01T18:00", [], undefined],
  [
    "on a day closed for it",
    "2026-05-01T10:00",
    [{ startDate: "2026-05-01", endDate: "2026-05-01", closed: true, holidayId: "labour" }],
    undefined,
  ],
])("the holiday that matters %s", (_, time, openingHourExceptions, holiday) => {
  const holidays = [{ id: "labour", name: "Labour Day", date: "2026-05-01" }];
  const store = { openingHours, openingHourExceptions, city: { holidays } };
  const found = getRelevantHoliday(store, DateTime.fromISO(time));
  if (holiday) expect(found).toMatchObject(holiday);
  else expect(found).toBeUndefined();
});
