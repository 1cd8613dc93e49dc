import { DateTime } from "@tarvik/utils/dateTime";

import type { Basket } from "../basket/basket";
import { getDefaultProducts } from "../basket/basketInitializer";
import { toQuoteRequest } from "../quote/quoteRequest";
import { BookingProblem, PriceNotReadyError } from "./bookingErrors";
import { type BookingRequest, createBookingRoad } from "./bookingRoad";
import { toOrder } from "./order";
import { createUnfinishedBookings } from "./unfinishedBookings";

// The sandbox's agreement tests play long stories; these are the single promises.

const store = { id: "store", products: [{ type: "BAG_STANDARD" as const }] };
const basket = {
  bags: 2,
  products: getDefaultProducts(),
  checkIn: DateTime.fromISO("2027-03-04T10:00"),
  checkOut: DateTime.fromISO("2027-03-04T18:00"),
  couponCode: "",
  referralCode: "",
  useTarvikCredits: false,
  waiveServiceFee: false,
} as Basket;
const quote = {
  currency: "EUR",
  serviceFee: 200,
  subTotal: 1000,
  numberOfDays: 1,
  nonBillableDays: 0,
  total: 1200,
  paymentBreakdown: [{ source: "CARD" as const, amount: 1200 }],
};
const price = { request: toQuoteRequest(basket, store), quote };

/** What the back end says, one status a read; the last one stays. */
function setUp(statuses: (string | Error)[], given: Partial<BookingRequest["args"]> = {}) {
  const steps: string[] = [];
  const reservation = { id: "r1", status: "PROCESSING" as string };
  const request = {
    order: toOrder(basket, store, price),
    customer: {},
    args: {
      paymentMethod: "CARD",
      shippingContact: { firstName: "Ann", lastName: "Lee", email: "ann@example.com" },
      confirmPayment: async () => void steps.push("pay"),
      ...given,
    },
    sdk: {
      GeneratePriceQuote: async () => ({ generateStoragePriceQuote: quote }),
      PlaceGuestReservationIntent: async () => {
        steps.push("place");
        const intent = { stripeIntentSecret: "secret", nonce: "nonce", reservation };
        return { placeGuestReservationIntent: intent };
      },
      GetReservation: async () => {
        const status = statuses.length > 1 ? statuses.shift() : statuses[0];
        if (status instanceof Error) throw status;
        return { reservation: { ...reservation, status } };
      },
    } as Partial<BookingRequest["sdk"]>,
    memory: createUnfinishedBookings({
      read: async () => null,
      write: async () => {},
      now: () => 0,
      report: () => {},
    }),
    keepNonce: () => void steps.push("keep"),
    onProgress: ({ reservation, error, isDelayed }) =>
      void steps.push(error?.message ?? `${reservation?.status}${isDelayed ? " late" : ""}`),
    onConfirmed: () => {
      steps.push("track");
      throw new Error("A tracker fails");
    },
  } as BookingRequest;
  const road = createBookingRoad({ sleep: async () => {}, now: () => 0, report: () => {} });
  return { road, request, steps };
}

test("the way back is kept before the payment, and the booking stands before any tracker", async () => {
  const { road, request, steps } = setUp(["CONFIRMED"]);
  await expect(road.book(request)).resolves.toMatchObject({ status: "CONFIRMED" });
  expect(steps.filter((step) => step !== "PROCESSING")).toEqual([
    "place",
    "keep",
    "pay",
    "CONFIRMED",
    "track",
  ]);
});

test("two presses are one booking", async () => {
  const { road, request, steps } = setUp(["CONFIRMED"]);
  const [first, second] = await Promise.all([road.book(request), road.book(request)]);
  expect(second).toBe(first);
  expect(steps.filter((step) => step === "place")).toHaveLength(1);
});

test("once paid, neither lost reads nor a slow back end make it a failure", async () => {
  const slow = Array.from({ length: 20 }, (_, read) => (read % 3 ? "PROCESSING" : new Error("")));
  const { road, request, steps } = setUp([...slow, "CONFIRMED"]);
  await road.book(request);
  expect(steps).toContain("PROCESSING late");
  expect(steps.at(-2)).toBe("CONFIRMED");
});

test.each([
  ["FAILED", { code: "booking_failed", message: "booking failed" }],
  ["TIMED_OUT", { code: "timed_out", message: "Timed Out" }],
])("the verdict %s ends it", async (status, failure) => {
  const { road, request } = setUp([status]);
  await expect(road.book(request)).rejects.toMatchObject({ origin: "api", ...failure });
});

test.each([
  ["nothing was charged yet", [], BookingProblem.EarlierTryUnpaid],
  ["another device has paid it", [{ paymentProvider: "stripe" }], undefined],
])("the place is held by a booking of the same stay: %s", async (_, payments, problem) => {
  // So it looks when the browser has sent the request twice, its first reply being lost.
  const { road, request } = setUp(["CONFIRMED"]);
  const refusal = Object.assign(new Error(), {
    response: { errors: [{ message: "reservation_still_processing" }] },
  });
  const { checkInDate, checkOutDate } = request.order!.stay;
  const held = { id: "r0", status: "PROCESSING", bags: 2, checkInDate, checkOutDate, payments };
  const reads = [held];
  const sdk = {
    ...request.sdk,
    PlaceReservationIntent: () => Promise.reject(refusal),
    GetUserReservations: async () => ({ user: { reservations: { edges: [{ node: held }] } } }),
    GetReservation: async () => ({
      reservation: reads.pop() ?? { ...held, status: "CONFIRMED" },
    }),
  } as unknown as BookingRequest["sdk"];
  const booking = road.book({ ...request, sdk, customer: { userId: "U1" } });
  if (problem) await expect(booking).rejects.toMatchObject({ code: problem });
  else await expect(booking).resolves.toMatchObject({ id: "r0", status: "CONFIRMED" });
});

test("a booking that is left before its payment is never paid", async () => {
  const { road, request, steps } = setUp(["PROCESSING"]);
  const booking = road.book(request);
  road.leave(booking);
  await expect(booking).rejects.toThrow("left");
  expect(steps).toEqual([]);
});

test("nothing is booked at a price that the customer hasn't seen", async () => {
  const { road, request, steps } = setUp(["CONFIRMED"], { shownAmount: 1100 });
  await expect(road.book(request)).rejects.toMatchObject({ code: BookingProblem.PriceChanged });

  const moreBags = { ...basket, products: getDefaultProducts(3), bags: 3 };
  const order = toOrder(moreBags, store, price);
  await expect(road.book({ ...request, order })).rejects.toBeInstanceOf(PriceNotReadyError);
  expect(steps).toEqual([BookingProblem.PriceChanged]);
});
