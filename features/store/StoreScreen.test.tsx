import { act, fireEvent, render, screen, waitFor } from "@testing-library/react-native";

import { useBasket } from "@/features/booking";
import { GeocodingScope, usePlaceSearch } from "@/features/places";
import { AuthContext } from "@tarvik/auth/useAuth";
import { IcuTranslatorProvider } from "@tarvik/i18n/icuTranslator";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { queryCacheClient } from "@tarvik/query-cache/queryCacheClient";
import { QueryCacheProvider } from "@tarvik/query-cache/QueryCacheProvider";
import { DateTime, Settings } from "@tarvik/utils/dateTime";

import { StoreScreen } from "./StoreScreen";

const mockNavigation = {
  navigate: jest.fn(),
  reset: jest.fn(),
  setParams: jest.fn(),
  goBack: jest.fn(),
  canGoBack: jest.fn(() => true),
};
jest.mock(
  "react-native-safe-area-context",
  () => jest.requireActual("react-native-safe-area-context/jest/mock").default,
);
jest.mock("@tarvik/navigation/useMainNavigation", () => ({
  useMainNavigation: () => mockNavigation,
}));
const mockParams = { locationId: "S1", bags: 2 };
jest.mock("@tarvik/navigation/useRouteParams", () => ({
  useRouteParams: () => ({ params: mockParams }),
}));
jest.mock("@tarvik/navigation/useRouteKey");
jest.mock("@tarvik/navigation/useScreenFocus");
jest.mock("@/features/customer/UserProvider", () => ({ useUser: () => ({ user: {} }) }));
jest.mock("@/features/customer/useUserCoupon", () => ({
  useLoyaltyProgram: () => ({}),
  useAreCouponsAwaited: () => false,
}));

const store = {
  id: "S1",
  nickname: "King's Cross",
  displayStatus: "OPEN",
  lowestPrice: 500,
  rating: 4.6,
  reviewCount: 12,
  products: [{ type: "BAG_STANDARD", price: 500 }],
  city: { name: "London", currency: "GBP", timezone: "UTC" },
  openingHours: [0, 1, 2, 3, 4, 5, 6].map((dayOfWeek) => ({
    dayOfWeek,
    openTime: "09:00:00",
    closeTime: "18:00:00",
  })),
};
const quote = {
  currency: "GBP",
  serviceFee: 280,
  subTotal: 1000,
  numberOfDays: 1,
  nonBillableDays: 0,
  total: 1280,
  paymentBreakdown: [{ source: "CARD", amount: 1280 }],
};

let replies: Record<string, () => Response>;
const request = jest.spyOn(globalThis, "fetch");

beforeEach(() => {
  Settings.defaultZone = "UTC";
  // The basket is still loading, as when the app starts.
  useBasket.getState().setBasket({ isLoading: true });
  for (const level of ["info", "warn", "error"] as const) {
    jest.spyOn(console, level).mockImplementation(() => {});
  }
  replies = {
    GetStorageSpot: () => Response.json({ data: { store } }),
    GeneratePriceQuote: () => Response.json({ data: { generateStoragePriceQuote: quote } }),
    NearbyStorageSpots: () => Response.json({ data: { stores: { edges: [] } } }),
    GetStayStatus: () => Response.json({ data: { store } }),
    Reviews: () => Response.json({ data: { reviews: { edges: [], pageInfo: {} } } }),
  };
  request.mockReset().mockImplementation(async (url) => {
    const name = new URL(String(url)).searchParams.get("operationName") ?? "";
    return replies[name]!();
  });
});
afterEach(() => queryCacheClient.clear());

function showAt(time: string) {
  jest.spyOn(Date, "now").mockReturnValue(Date.parse(time));
  render(
    <IcuTranslatorProvider>
      <QueryCacheProvider>
        <AuthContext value={{ authenticated: false } as never}>
          <StoreScreen />
        </AuthContext>
      </QueryCacheProvider>
    </IcuTranslatorProvider>,
  );
}

/** The variables of all requests for an operation. */
const askedOf = (operation: string) =>
  request.mock.calls
    .filter(([url]) => String(url).includes(`operationName=${operation}`))
    .map(([, init]) => JSON.parse(String(init?.body)).variables);

test("shows the store and its price, and leads to the checkout", async () => {
  showAt("2026-05-05T11:04:00Z");
  expect(await screen.findByText("King's Cross Storage Spot")).toBeVisible();
  expect(screen.getByText("Today, 11:30 AM – 5:00 PM")).toBeVisible();
  expect(await screen.findByText("£12.80")).toBeVisible();

  fireEvent.press(screen.getByText("Book this store"));
  expect(mockNavigation.navigate).toHaveBeenCalledWith(
    AppRoute.Checkout,
    expect.objectContaining(mockParams),
  );
});

test("loads store and price only once, for the link's bags, even if the place is known later", async () => {
  mockParams.bags = 3;
  replies.GetStorageSpot = () =>
    Response.json({ data: { store: { ...store, coordinates: { latitude: 51.5, longitude: 0 } } } });
  showAt("2026-05-05T11:04:00Z");
  expect(await screen.findByText("£12.80")).toBeVisible();
  const { search } = usePlaceSearch.getState();
  const coordinates = { latitude: 51.505, longitude: 0 };
  const searchAs = (scope: GeocodingScope) =>
    act(() => {
      const searchResult = { ...search.searchResult, scope, city: "London", coordinates };
      usePlaceSearch.setState({ search: { query: "London", coordinates, searchResult } });
    });
  searchAs(GeocodingScope.City);
  expect(await screen.findByText("9 min → London City Center")).toBeVisible();
  for (const [scope, isTold] of [
    [GeocodingScope.Area, false],
    [GeocodingScope.Street, true],
  ] as const) {
    searchAs(scope);
    expect(screen.queryAllByText(/9 min/)).toHaveLength(isTold ? 1 : 0);
  }
  expect(screen.getByText("9 min")).toBeVisible();
  expect(askedOf("GetStorageSpot")).toMatchObject([{ filter: { bags: 3 } }]);
  expect(askedOf("GeneratePriceQuote")).toMatchObject([{ bags: 3 }]);
  mockParams.bags = 2;
  act(() => usePlaceSearch.setState({ search }));
});

test("after closing time the price is that of the next day", async () => {
  showAt("2026-05-05T21:04:00Z");
  expect(await screen.findByText("£12.80")).toBeVisible();
  expect(askedOf("GeneratePriceQuote")).toMatchObject([
    { checkInDateNaive: "2026-05-06T09:00:00" },
  ]);
});

test("where it is later than on the traveller's clock, the stay follows the store's day", async () => {
  const openingHours = store.openingHours.map((day) => ({ ...day, closeTime: "23:00:00" }));
  const later = { ...store, openingHours, city: { ...store.city, timezone: "Europe/Istanbul" } };
  replies.GetStorageSpot = () => Response.json({ data: { store: later } });
  showAt("2026-05-05T14:04:00Z");
  expect(await screen.findByText("Today, 5:30 PM – 8:30 PM")).toBeVisible();
});

test("a store that can't take the stay says why and leads back to the others", async () => {
  replies.GeneratePriceQuote = () => Response.json({ errors: [{ message: "out_of_capacity" }] });
  showAt("2026-05-05T11:04:00Z");
  fireEvent.press(await screen.findByText("See nearby locations"));
  expect(screen.getByText(/out of capacity/)).toBeVisible();
  expect(mockNavigation.goBack).toHaveBeenCalled();
});

test.each([
  ["refused", { errors: [{ message: "store_not_found" }] }],
  ["answered with nothing", { data: { store: null } }],
])("a store that is gone leads back to the search: %s", async (_, reply) => {
  replies.GetStorageSpot = () => Response.json(reply);
  showAt("2026-05-05T11:04:00Z");
  await waitFor(() =>
    expect(mockNavigation.reset).toHaveBeenCalledWith({
      routes: [expect.objectContaining({ name: AppRoute.Search })],
    }),
  );
});

test("a store that doesn't load can be asked for again", async () => {
  const reply = replies.GetStorageSpot!;
  replies.GetStorageSpot = () => Response.json({ errors: [{ message: "unknown" }] });
  showAt("2026-05-05T11:04:00Z");
  const retry = await screen.findByText("Try again");
  replies.GetStorageSpot = reply;
  fireEvent.press(retry);
  expect(await screen.findByText("King's Cross Storage Spot")).toBeVisible();
});

test("chosen dates are judged by the store's hours, not by whether it is open now", async () => {
  replies.GetStorageSpot = () =>
    Response.json({ data: { store: { ...store, displayStatus: "CLOSED" } } });
  showAt("2026-05-05T21:04:00Z");
  expect(await screen.findAllByText(/Closed/)).not.toHaveLength(0);
  const stay = (from: string, to: string) => ({
    checkIn: DateTime.fromISO(`2026-05-06T${from}`),
    checkOut: DateTime.fromISO(`2026-05-06T${to}`),
  });

  act(() => useBasket.getState().updateDates(stay("13:00", "17:00")));
  // The hours show at the top of the page and above the week.
  expect(await screen.findAllByText(/9:00 AM - 6:00 PM Wed, May 6/)).toHaveLength(2);
  act(() => useBasket.getState().updateDates(stay("13:00", "19:00")));
  expect(await screen.findAllByText(/Closed May 6, 7:00 PM/)).toHaveLength(2);
});

test.each([
  ["further ahead than it can be booked", "2026-05-15", /up to 5 days in advance/],
  ["longer than it keeps bags", "2026-05-06", /for max 7 days/],
])("a locker refuses a stay %s before its doors are chosen", async (_, day, reason) => {
  const locker = { ...store, type: "Locker", maxDays: 7 };
  const displayStatus = "MAX_DAYS_EXCEEDED";
  replies.GetStorageSpot = () => Response.json({ data: { store: locker } });
  replies.GetStayStatus = () => Response.json({ data: { store: { id: "S1", displayStatus } } });
  showAt("2026-05-05T11:04:00Z");
  expect(await screen.findByText("See locker options")).toBeVisible();

  const checkIn = DateTime.fromISO(`${day}T10:00`);
  act(() => useBasket.getState().updateDates({ checkIn, checkOut: checkIn.plus({ days: 9 }) }));
  expect(await screen.findByText(reason)).toBeVisible();
  expect(screen.getAllByText("Unavailable")).toHaveLength(2);
  expect(screen.queryByText("See locker options")).toBeNull();
});

test("reviews that don't come can be asked for again, and each shows in the language it has", async () => {
  const node = { id: "R1", rating: 5, completedAt: "2026-04-01T10:00:00Z" };
  const edges = [{ node: { ...node, feedback: "Sehr nett", translatedFeedback: "Very kind" } }];
  const reviews = { edges, pageInfo: { hasNextPage: false } };
  replies.Reviews = () => Response.json({ errors: [{ message: "unknown" }] });
  showAt("2026-05-05T11:04:00Z");
  const retry = await screen.findByText("Try again", {}, { timeout: 4000 });
  replies.Reviews = () => Response.json({ data: { reviews } });
  fireEvent.press(retry);
  expect(await screen.findByText("Very kind")).toBeVisible();
  fireEvent.press(screen.getByText("Show original"));
  expect(screen.getByText("Sehr nett")).toBeVisible();
  expect(screen.getByText("Anonymous")).toBeVisible();
});

test("a store without a rating or a price shows neither", async () => {
  const unknown = { ...store, rating: null, reviewCount: 0, lowestPrice: null };
  replies.GetStorageSpot = () => Response.json({ data: { store: unknown } });
  replies.GeneratePriceQuote = () => Response.json({ errors: [{ message: "unknown" }] });
  showAt("2026-05-05T11:04:00Z");
  expect(await screen.findByText("This store is new on Tarvik.")).toBeVisible();
  expect(screen.getByText("Enjoy 10% off when storing at a new Tarvik location")).toBeVisible();
  expect(screen.queryByText(/0\.00/)).toBeNull();
});
