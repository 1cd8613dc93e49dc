import { act, render, renderHook } from "@testing-library/react-native";
import type { DependencyList, EffectCallback } from "react";

import { DEFAULT_PLACE_SEARCH, GeocodingScope, usePlaceSearch } from "@/features/places";
import { normalizeRouteParams } from "@tarvik/navigation/useRouteParams";
import { DateTime, Settings, toISO } from "@tarvik/utils/dateTime";

import {
  type BasketDates,
  changeDates,
  datesBy,
  type DatesEvent,
  type DatesOrigin,
  getDefaultDates,
} from "./basketDates";
import { basketInitializer } from "./basketInitializer";
import { BasketManager } from "./BasketManager";
import { carryOver } from "./carryOver";
import { mergeCodes } from "./referralCodes";
import { isInRoute, toRouteParams } from "./toRouteParams";
import { getBasket, useBasket, useBasketValue } from "./useBasket";
import { useFollowStoreClock } from "./useFollowStoreClock";

const mockScreen = { key: "store", isFocused: true, params: {} as object, setParams: jest.fn() };
jest.mock("@tarvik/navigation/useMainNavigation", () => ({
  useMainNavigation: () => ({ setParams: mockScreen.setParams }),
}));
jest.mock("@tarvik/navigation/useRouteParams", () => ({
  ...jest.requireActual("@tarvik/navigation/useRouteParams"),
  useRouteParams: () => ({ params: mockScreen.params }),
}));
jest.mock("@tarvik/navigation/useRouteKey", () => ({ useRouteKey: () => mockScreen.key }));
jest.mock("@tarvik/navigation/useScreenFocus", () => ({
  useScreenFocusEffect: (effect: EffectCallback, dependencies: DependencyList) =>
    jest.requireActual("react").useEffect(mockScreen.isFocused ? effect : () => {}, dependencies),
}));
jest.mock("@tarvik/navigation/useScreenName", () => ({ useScreenName: () => "Search" }));
jest.mock("@/features/customer/UserProvider", () => ({ useUser: () => ({ user: {} }) }));
jest.mock("@/features/customer/useUserCoupon", () => ({ useLoyaltyProgram: () => ({}) }));

const build = (params: object) =>
  basketInitializer({ params: normalizeRouteParams({ ...params }), codes: {} });
const inParis: DatesEvent = { type: "clock", zone: "Europe/Paris" };
const { search: noSearch } = usePlaceSearch.getInitialState();

// Development builds print every action of the basket.
beforeAll(() => void jest.spyOn(console, "info").mockImplementation(() => {}));
beforeEach(() => {
  jest.useFakeTimers({ now: DateTime.fromISO("2027-03-02T11:10").toMillis() });
});
afterEach(() => {
  jest.useRealTimers();
  Settings.defaultZone = "system";
});

test("the next screen keeps the dates that nobody chose, unless its route names others", () => {
  const current = { ...build({}), checkOut: DateTime.fromISO("2027-03-02T16:30") };
  const next = carryOver(current, build({}));
  expect(next.checkOut).toBe(current.checkOut);
  expect(next.products).toBe(current.products);

  const chosen = build({ from: "2027-03-04T0900", to: "2027-03-04T1700" });
  expect(carryOver(current, chosen)).toEqual(chosen);
  expect(carryOver(chosen, build({})).checkIn.day).toBe(2);
});

describe("the route builds the basket", () => {
  it.each([
    [{}, { bags: 2, hasChangedBags: false, hasChangedProducts: false }],
    [{ bags: "3" }, { bags: 3, hasChangedBags: true, hasChangedProducts: true }],
    [{ oddsizeBags: "1" }, { bags: 3, hasChangedBags: false, hasChangedProducts: true }],
    [{ smallLockers: "1" }, { bags: 1, products: [{ type: "LOCKER_SMALL", quantity: 1 }] }],
    [{ coupon: "0012", couponCode: "" }, { couponCode: "0012" }],
    [{ coupon: "one", couponCode: "Two" }, { couponCode: "Two" }],
  ])("%j", (params, basket) => {
    expect(build(params)).toMatchObject(basket);
  });

  it.each([
    // In a time zone far to the west, nine o'clock is still to come.
    [{ from: "2027-03-02T0900", to: "2027-03-03T1700" }, "2027-03-02T09:00", "2027-03-03T17:00"],
    [{ from: "2027-02-20T0900", to: "2027-03-03T1700" }, "2027-03-02T11:30", "2027-03-03T17:00"],
    [{ to: "2027-03-03T1700" }, "2027-03-02T11:30", "2027-03-03T17:00"],
    [{ from: "2027-03-05T0900", to: "2027-03-04T0900" }, "2027-03-02T11:30", "2027-03-02T17:00"],
    [{ from: "2027-03-05T0900", to: "2027-03-05T0900" }, "2027-03-05T09:00", "2027-03-05T09:00"],
    [{ from: "soon" }, "2027-03-02T11:30", "2027-03-02T17:00"],
  ])("%j", (params, from, to) => {
    const { checkIn, checkOut } = build(params);
    expect([toISO(checkIn), toISO(checkOut)]).toEqual([`${from}:00`, `${to}:00`]);
  });
});

it.each([
  { bags: "3", from: "2027-03-04T1000", to: "2027-03-05T1730", couponCode: "0012" },
  { standardBags: "1", compactBags: "2", oddsizeBags: "0" },
  { smallLockers: "2", largeLockers: "1" },
])("the next screen builds the same basket from %j, wherever the device is", (params) => {
  for (const zone of ["Pacific/Kiritimati", "America/Los_Angeles"]) {
    Settings.defaultZone = zone;
    const basket = build(params);
    const next = build({ ...params, ...toRouteParams(basket, noSearch) });
    expect(next).toEqual(basket);
  }
});

test("late in the afternoon, a short stay is proposed", () => {
  const { checkIn, checkOut } = getDefaultDates(DateTime.fromISO("2027-03-02T16:00"));
  expect([toISO(checkIn), toISO(checkOut)]).toEqual(["2027-03-02T16:00:00", "2027-03-02T19:00:00"]);
});

test.each([
  ["11:06", "2027-03-03T09:00", undefined],
  ["11:04", "2027-03-03T09:00", ["2027-03-02T11:30:00", "2027-03-03T09:00:00"]],
  ["11:04", "2027-03-02T11:20", ["2027-03-02T11:30:00", "2027-03-02T14:30:00"]],
])("a check-in at %s until %s, seen at 11:10 in the store", (time, until, moved) => {
  Settings.defaultZone = "Asia/Tokyo";
  jest.setSystemTime(DateTime.fromISO("2027-03-02T11:10", { zone: "Europe/Paris" }).toMillis());
  const stay = {
    checkIn: DateTime.fromISO(`2027-03-02T${time}`),
    checkOut: DateTime.fromISO(until),
  };
  const chosen = datesBy("customer", stay);
  const dates = changeDates(chosen, inParis);
  if (!moved) expect(dates).toBe(chosen);
  else expect([toISO(dates.checkIn), toISO(dates.checkOut)]).toEqual(moved);
});

test("dates that nobody chose start at the next half hour on the store's clock", () => {
  jest.setSystemTime(DateTime.fromISO("2027-03-02T11:10", { zone: "Europe/Paris" }).toMillis());
  const tomorrow = {
    checkIn: DateTime.fromISO("2027-03-03T06:00"),
    checkOut: DateTime.fromISO("2027-03-03T09:00"),
  };
  const dates = changeDates(datesBy("clock", tomorrow), inParis);
  expect(toISO(dates.checkIn)).toBe("2027-03-02T11:30:00");
  const chosen = datesBy("customer", tomorrow);
  expect(changeDates(chosen, inParis)).toBe(chosen);
});

test.each([
  ["18:20", "18:40", "19:00 21:30"],
  ["18:20", "20:40", "21:00 00:00"],
  ["10:10", "15:40", "16:00 17:00"],
])(
  "a pick-up proposed at %s still stands at %s, if the stay is long enough",
  (read, later, expected) => {
    const at = (time: string) => DateTime.fromISO(`2027-03-02T${time}`, { zone: "Europe/Paris" });
    jest.setSystemTime(at(read).toMillis());
    for (const by of ["clock", { storeId: "S1" }] satisfies DatesOrigin[]) {
      const unchosen = datesBy(by, getDefaultDates(at(read)));
      jest.setSystemTime(at(later).toMillis());
      const moved = changeDates(unchosen, inParis);
      const times = [moved.checkIn, moved.checkOut].map((date) => date.toFormat("HH:mm"));
      expect(times.join(" ")).toBe(expected);
    }
  },
);

test("a stay that is proposed late lasts three hours, not only until the evening", () => {
  const morning = DateTime.fromISO("2027-03-02T10:10", { zone: "Europe/Paris" });
  jest.setSystemTime(morning.toMillis());
  const unchosen = datesBy("clock", getDefaultDates());
  jest.setSystemTime(morning.plus({ hours: 6 }).toMillis());
  const { checkIn, checkOut } = changeDates(unchosen, inParis);
  expect(checkOut.diff(checkIn).as("hours")).toBe(3);
});

test.each([
  ["yesterday's hours", "01T14:00 01T17:00", "clock", "02T11:30 02T17:00"],
  ["a pick-up that is still to come", "01T14:00 02T18:00", "customer", "02T11:30 02T18:00"],
  ["this morning's hours", "02T08:00 02T10:00", "customer", "02T11:30 02T14:30"],
])("after a night, what becomes of %s", (_, stay, by, expected) => {
  jest.setSystemTime(DateTime.fromISO("2027-03-02T11:10", { zone: "Europe/Paris" }).toMillis());
  const [checkIn, checkOut] = stay
    .split(" ")
    .map((time) => DateTime.fromISO(`2027-03-${time}`)) as [DateTime, DateTime];
  const dates = changeDates(datesBy("customer", { checkIn, checkOut }), inParis);
  const times = [dates.checkIn, dates.checkOut].map((date) => date.toFormat("dd'T'HH:mm"));
  expect([dates.by, times.join(" ")]).toEqual([by, expected]);
});

test("while somebody pays, only they change the dates", () => {
  const stay = getDefaultDates(DateTime.now().minus({ hours: 2 }));
  const later = getDefaultDates(DateTime.now().plus({ days: 1 }));
  const events: DatesEvent[] = [
    inParis,
    { type: "fitted", stay: later, storeId: "S2" },
    { type: "read", stay: later, storeId: "S2" },
    { type: "left" },
    { type: "opened", built: datesBy("customer", later) },
  ];
  for (const by of ["clock", "customer", { storeId: "S1" }] satisfies DatesOrigin[]) {
    const read: BasketDates = { ...datesBy(by, stay), readStay: stay };
    const paid = changeDates(read, { type: "payment", isRunning: true });
    for (const event of events) expect(changeDates(paid, event)).toBe(paid);
    expect(changeDates(paid, { type: "chosen", stay: later })).toMatchObject(later);
    const ended = changeDates(paid, { type: "payment", isRunning: false });
    expect(changeDates(ended, inParis)).not.toBe(ended);
  }
});

test("a partner's link means its store's clock, wherever the phone comes from", () => {
  jest.setSystemTime(DateTime.fromISO("2027-03-02T12:40", { zone: "Europe/Paris" }).toMillis());
  Settings.defaultZone = "Asia/Kolkata";
  for (const from of ["2027-03-01T1000", undefined]) {
    const basket = build({ locationId: "S1", from, to: "2027-03-02T1600" });
    const { checkIn, checkOut } = changeDates(basket, inParis);
    expect([toISO(checkIn), toISO(checkOut)]).toEqual([
      "2027-03-02T13:00:00",
      "2027-03-02T16:00:00",
    ]);
  }
});

test("a screen that stays open overnight offers no time that has passed", () => {
  useBasket.getState().reset({ params: {}, codes: {} });
  renderHook(() => useFollowStoreClock("Europe/Paris"));
  const morning = DateTime.fromISO("2027-03-03T09:40", { zone: "Europe/Paris" }).toMillis();
  act(() => jest.advanceTimersByTime(morning - Date.now()));
  expect(toISO(getBasket().checkIn)).toBe("2027-03-03T10:00:00");
});

test("only the screen in front moves the dates to the time zone of its stores", () => {
  Settings.defaultZone = "Europe/London";
  useBasket.getState().reset({ params: {}, codes: {} });
  const { checkIn } = getBasket();
  mockScreen.isFocused = false;
  renderHook(() => useFollowStoreClock("Europe/Paris"));
  expect(getBasket().checkIn).toBe(checkIn);

  mockScreen.isFocused = true;
  renderHook(() => useFollowStoreClock("Europe/Paris"));
  expect(getBasket().checkIn).not.toBe(checkIn);
});

test.each([
  ["nothing else", {}, true],
  ["other bags", { bags: 4 }, false],
  ["a linked coupon", { coupon: "MAPS10OFF" }, false],
  ["a locker", { smallLockers: 1 }, false],
  ["a walk-in", { reservationSource: "WALK_IN" }, false],
])("whether the basket already fits a route that names %s", (_, more, isThere) => {
  const basket = build({ bags: 3 });
  expect(isInRoute(basket, noSearch, { ...toRouteParams(basket, noSearch), ...more })).toBe(
    isThere,
  );
});

test.each([
  ["a place that was found", GeocodingScope.City, "Lima"],
  // A later screen couldn't search for "My location" as for a place.
  ["no position", GeocodingScope.Geolocation, ""],
  ["the town of an area on the map", GeocodingScope.Area, "Callao, Peru"],
])("the route names %s", (_, scope, query) => {
  const coordinates = { latitude: -12, longitude: -77 };
  const town = { city: "Callao", country: "Peru" };
  const searchResult = { ...noSearch.searchResult, ...town, scope, coordinates };
  const search = { query: "Lima", coordinates, searchResult };
  expect(toRouteParams(build({}), search)).toMatchObject({ query });
  expect(toRouteParams(build({}), DEFAULT_PLACE_SEARCH)).not.toHaveProperty("query");
});

describe("the basket writes the route", () => {
  // Without any place, the manager would look for the first one.
  beforeAll(() => usePlaceSearch.setState({ search: DEFAULT_PLACE_SEARCH }));
  const mirror = async (params: object) => {
    mockScreen.params = params;
    mockScreen.setParams.mockClear();
    const screen = render(<BasketManager />);
    await act(() => jest.advanceTimersByTimeAsync(1000));
    return screen;
  };
  const { updateProducts } = useBasket.getState();

  it("once for several changes, and only what differs", async () => {
    const { unmount } = await mirror({ bags: 3, standardBags: 3, compactBags: 0, oddsizeBags: 0 });
    expect(mockScreen.setParams).not.toHaveBeenCalled();
    act(() => updateProducts([{ type: "BAG_STANDARD", quantity: 4 }]));
    act(() => updateProducts([{ type: "BAG_STANDARD", quantity: 5 }]));
    await act(() => jest.advanceTimersByTimeAsync(1000));
    expect(mockScreen.setParams.mock.calls).toEqual([
      [{ bags: 5, standardBags: 5, compactBags: "", oddsizeBags: "" }],
    ]);
    unmount();
  });

  it("and what it had no time to write is there when people come back", async () => {
    mockScreen.key = "left";
    const { unmount } = await mirror({});
    const checkIn = DateTime.fromISO("2027-03-05T09:00");
    act(() => useBasket.getState().updateDates({ checkIn, checkOut: checkIn.plus({ hours: 3 }) }));
    unmount();
    mockScreen.key = "store";
    render(<BasketManager />).unmount();
    expect(getBasket().checkIn.day).toBe(2);

    mockScreen.key = "left";
    render(<BasketManager />).unmount();
    expect(toISO(getBasket().checkIn)).toBe("2027-03-05T09:00:00");
    mockScreen.key = "store";
  });

  it("and is there before the first screen is drawn, which else would be drawn twice", async () => {
    useBasket.setState(useBasket.getInitialState());
    mockScreen.params = { bags: 3 };
    const drawn: number[] = [];
    const Bags = () => {
      drawn.push(useBasketValue().bags);
      return null;
    };
    render(
      <>
        <BasketManager />
        <Bags />
      </>,
    ).unmount();
    expect(drawn).toEqual([3]);
  });

  it("but a link that is opened during a payment waits for its end", async () => {
    const { changeDates } = useBasket.getState();
    const { checkIn, bags } = getBasket();
    mockScreen.key = "link";
    changeDates({ type: "payment", isRunning: true });
    const { unmount } = await mirror({ bags: 1, from: "2027-03-06T0900", to: "2027-03-06T1700" });
    expect(getBasket()).toMatchObject({ checkIn, bags });
    expect(mockScreen.setParams).not.toHaveBeenCalled();

    act(() => changeDates({ type: "payment", isRunning: false }));
    expect(toISO(getBasket().checkIn)).toBe("2027-03-06T09:00:00");
    expect(getBasket().bags).toBe(1);
    unmount();
    mockScreen.key = "store";
  });

  it("never from a screen below", async () => {
    mockScreen.isFocused = false;
    const { unmount } = await mirror({ bags: 3 });
    expect(getBasket().bags).toBe(3);
    expect(mockScreen.setParams).not.toHaveBeenCalled();
    unmount();
    mockScreen.isFocused = true;
  });

  it("keeps the choice of credits from screen to screen", async () => {
    useBasket.getState().toggleUseCredits();
    const { unmount } = await mirror({});
    expect(getBasket().useTarvikCredits).toBe(true);
    unmount();
  });
});

test.each([
  [{ ref: "A" }, "B"],
  [{ ref: "A", utm_campaign: "signage" }, "A"],
  [{ utm_campaign: "partner_qr_code_booking" }, undefined],
  [{ ref: "A", utm_campaign: "affiliate", utm_medium: "qrcode" }, "A"],
  [{ ref: "A", utm_campaign: "affiliate", utm_medium: "mail" }, "B"],
])("with the referral B stored, the link %j leads to %s", (params, referral) => {
  expect(mergeCodes(params, { referral: "B" }).referral).toBe(referral);
});
