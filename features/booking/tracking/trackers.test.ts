import { Analytics } from "@tarvik/analytics/analytics";
import { DateTime } from "@tarvik/utils/dateTime";

import type { ServerStorageSpot } from "../storageSpot/parseStorageSpot";
import { parseStorageSpotLite } from "../storageSpot/parseStorageSpot";
import { trackBags, trackCheckTimes } from "./basketTrackers";
import { trackOrderCompleted, trackPriceQuote, trackStoreViewed } from "./commerceTrackers";

const track = jest.spyOn(Analytics, "track").mockImplementation(() => {});
const lastEvent = () => track.mock.lastCall;
beforeAll(() => {
  jest.spyOn(console, "info").mockImplementation(() => {});
  jest.spyOn(console, "error").mockImplementation(() => {});
});
beforeEach(() => track.mockClear());

const tag = (key: string, weight: number) => ({ key, weight, name: key, colorHex: "#fff" });
const store = parseStorageSpotLite({
  store: {
    id: "s1",
    name: "Corner Shop",
    nickname: "Near the Station",
    price: 590,
    distance: 1234.6,
    displayStatus: "OPEN",
    city: { name: "Paris", country: "FR", currency: "EUR", timezone: "Europe/Paris" },
    tags: [tag("loyalty_program_level_2", 1), tag("open_24_7", 2)],
    services: [{ name: "Wifi" }, { name: "Toilet" }],
  } as ServerStorageSpot,
  isStoreOpenNow: true,
});

test("a viewed store tells its distance and the stay in the store's own time", () => {
  const checkInDate = DateTime.fromISO("2027-03-04T10:00", { zone: "Asia/Tokyo" });
  trackStoreViewed({ store, source: "store_page", checkInDate, bags: 2 });
  expect(lastEvent()).toEqual([
    "Product Viewed",
    expect.objectContaining({
      distanceToQueryInMeters: 1235,
      storePricePerBag: 5.9,
      services: "Wifi,Toilet",
      checkInDate: "2027-03-04T09:00:00.000Z",
      storeProperties: expect.objectContaining({
        distance: 1234.6,
        openingStatus: "OPEN_24",
        partnerTier: "loyalty_program_level_2",
      }),
    }),
  ]);
});

test("a quote's amounts are hundredths, its prices by size whole units", () => {
  const products = [{ type: "BAG_STANDARD" as const, price: 590 }];
  trackPriceQuote({ store, priceQuote: { total: 1180, products } });
  const properties = { total: 1180, pricePerStandardBag: 5.9, storeId: "s1" };
  expect(lastEvent()).toEqual(["Price Quote Generated", expect.objectContaining(properties)]);
  trackPriceQuote({ priceQuote: { total: 1180 } });
  trackPriceQuote({ store });
  expect(track).toHaveBeenCalledTimes(1);
});

test.each([
  [1.1, { usdRevenue: 9.3, usdValue: 9.3 }],
  [null, { usdRevenue: null, usdPrice: null, usdServiceFee: null }],
])("an order's revenue with the rate %s", (usdExchangeRate, inUsd) => {
  trackOrderCompleted({
    user: {
      email: "",
      firstName: "",
      lastName: "",
      phone: "",
      billingInformation: { availableCards: [] },
    },
    reservation: {
      id: "r1",
      amount: 845,
      currency: "EUR",
      bags: 2,
      pricePerBag: 400,
      payments: [{ usdExchangeRate }],
      store: { id: "s1", name: "Corner Shop" } as never,
    } as never,
    couponCodeApplied: "",
    paymentMethod: "CARD",
    billingDetails: { firstName: "Ann", lastName: "Lee", email: "ann@example.com" },
    firstBooking: true,
  });
  expect(lastEvent()).toEqual([
    "Order Completed",
    expect.objectContaining({
      ...inUsd,
      order_id: "r1",
      revenue: 8.45,
      email: "ann@example.com",
      firstBooking: true,
      products: [
        {
          product_id: "s1",
          name: "Corner Shop",
          category: "luggage_storage",
          currency: "EUR",
          price: 4,
          quantity: 2,
        },
      ],
    }),
  ]);
});

test("the basket's events name each size, and a first date is no change", () => {
  trackBags({ bags: 2 });
  const noSizes = { bags: 2, standardBags: 0, compactBags: 0, oddsizeBags: 0 };
  expect(lastEvent()).toEqual(["Change Bags", expect.objectContaining(noSizes)]);

  const checkIn = DateTime.now().minus({ hours: 6 });
  trackCheckTimes({
    checkIn,
    checkOut: checkIn.plus({ hours: 36 }),
    checkInDisabled: false,
    isDefaultDatesFromStoreHours: false,
  });
  const [name, properties] = lastEvent() ?? [];
  expect(name).toBe("Change Check Times");
  expect(properties).toMatchObject({
    bookingDurationDays: 1.5,
    changedCheckinDate: false,
    changedCheckoutTime: false,
  });
  expect(properties?.numberOfHoursToCheckIn).toBeCloseTo(-6);
});

test("a tracker that fails doesn't throw", () => {
  expect(() => trackStoreViewed({} as never)).not.toThrow();
  expect(() => trackCheckTimes({} as never)).not.toThrow();
  expect(track).not.toHaveBeenCalled();
});
