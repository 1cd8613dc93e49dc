import { renderHook, waitFor } from "@testing-library/react-native";

import { removeAuthToken, setAuthToken } from "@tarvik/auth/authToken";
import { useKioskStore } from "@tarvik/kiosk/useKioskStore";
import { queryCacheClient } from "@tarvik/query-cache/queryCacheClient";
import { QueryCacheProvider } from "@tarvik/query-cache/QueryCacheProvider";
import { Persistency, PersistencyKeys } from "@tarvik/storage/persistency";

import {
  forgetKeptBookings,
  keepBooking,
  keepListedBookings,
  useKeptBookings,
} from "./keptBookings";

const HOUR = 3_600_000;
const inHours = (hours: number) => new Date(Date.now() + hours * HOUR).toISOString();
const checkedInAt = inHours(-100);

const booking = (id: string, fields: object = {}) =>
  ({
    id,
    status: "CONFIRMED",
    pin: "0042",
    checkInDate: inHours(-1),
    checkOutDate: inHours(4),
    confirmationEmailSentTo: "ada@tarvik.example",
    user: { email: "ada@tarvik.example" },
    payments: [{ paymentProvider: "stripe", status: "succeeded", amount: 1200 }],
    store: {
      id: "S1",
      name: "Hotel del Caracol",
      pictures: [{ externalId: "picture" }],
      city: { timezone: "Europe/Madrid", holidays: [{ name: "far away", date: "2999-01-01" }] },
    },
    ...fields,
  }) as never;

const stored = async () => (await Persistency.getItem(PersistencyKeys.KEPT_BOOKINGS)) ?? "";

/** Starts the app anew, and returns the ids of the bookings that it finds. */
async function restart() {
  queryCacheClient.clear();
  const { result } = renderHook(() => useKeptBookings(), { wrapper: QueryCacheProvider });
  await waitFor(() => expect(queryCacheClient.getQueryData(["KeptBookings"])).toBeDefined());
  return result.current.map(({ reservation }) => reservation.id);
}

beforeEach(async () => {
  await removeAuthToken();
  await forgetKeptBookings();
});

test.each<[string, object, boolean]>([
  ["is confirmed", {}, true],
  ["is a day late", { checkOutDate: inHours(-24) }, true],
  ["nobody came for", { checkOutDate: inHours(-49) }, false],
  ["has its bags inside, however late", { checkedInAt, checkOutDate: inHours(-72) }, true],
  ["is cancelled with the bags inside", { checkedInAt, status: "CANCELLED" }, true],
  [
    "is to be cancelled, checked in by the clock",
    { checkedInAt, checkInSource: "AUTO", status: "CANCELLATION_REQUESTED" },
    true,
  ],
  ["is cancelled", { status: "CANCELLED" }, false],
  ["is over", { checkedInAt, checkedOutAt: inHours(0) }, false],
])("a booking that %s stays on the phone: %p %p", async (_, fields, isKept) => {
  // The booking was stored before. The new state may have it removed.
  await keepBooking(booking("R1"));
  await keepBooking(booking("R1", fields));
  expect(await restart()).toEqual(isKept ? ["R1"] : []);
  expect((await stored()) !== "").toBe(isKept);
});

test("no personal data is stored, and no holidays that are far away", async () => {
  await keepBooking(booking("R1"));
  await restart();
  expect(await stored()).toContain("0042");
  expect(await stored()).not.toMatch(/ada@|1200|picture|far away|null/);
});

test("signing out removes the account's bookings, and no late reply brings them back", async () => {
  await setAuthToken({ accessToken: "a", refreshToken: "r", expiry: 1 });
  await keepBooking(booking("account's"));
  expect(await restart()).toEqual(["account's"]);

  // The app ended in the middle of a sign-out.
  await removeAuthToken();
  expect(await restart()).toEqual([]);
  expect(await stored()).toBe("");
  await keepBooking(booking("late"));
  await forgetKeptBookings();
  expect(await stored()).toBe("");
});

test("a list adds bookings made elsewhere, and removes those that have ended", async () => {
  const fetched = jest
    .spyOn(globalThis, "fetch")
    .mockImplementation(async () => Response.json({ data: { reservation: booking("new") } }));
  await keepBooking(booking("fetched"));
  await keepListedBookings([booking("fetched", { checkedOutAt: inHours(0) }), booking("new")]);
  expect(fetched).toHaveBeenCalledTimes(1);
  expect(await restart()).toEqual(["new"]);
  fetched.mockRestore();
});

test("a store's tablet stores no bookings", async () => {
  useKioskStore.getState().enable("S1");
  await keepBooking(booking("R1"));
  useKioskStore.getState().disable();
  expect(await restart()).toEqual([]);
});
