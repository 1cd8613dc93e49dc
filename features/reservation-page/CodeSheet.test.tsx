import { render, screen } from "@testing-library/react-native";

import type { Reservation } from "@/features/booking";
import { IcuTranslatorProvider } from "@tarvik/i18n/icuTranslator";
import { QueryCacheProvider } from "@tarvik/query-cache/QueryCacheProvider";

import { CodeSheet } from "./CodeSheet";

jest.mock("expo-brightness", () => ({
  setBrightnessAsync: async () => {},
  restoreSystemBrightnessAsync: async () => {},
}));

const booking = {
  id: "R1",
  pin: "0042",
  reservationCode: "K7QP2M",
  checkInMethod: "MANUAL",
  checkOutDate: "2027-03-01T18:00:00Z",
  store: { id: "S1", type: "Cafe", city: { timezone: "Asia/Tokyo" } },
} as Reservation;
const handedIn = { ...booking, checkedInAt: "2027-03-01T10:00:00Z" };

function sheet(reservation: Reservation, visible: boolean) {
  return (
    <QueryCacheProvider>
      <IcuTranslatorProvider>
        <CodeSheet reservation={reservation} visible={visible} onDismiss={() => {}} />
      </IcuTranslatorProvider>
    </QueryCacheProvider>
  );
}

test("an open sheet says that the bags are in, and shows the code for the pick-up the next time", () => {
  const view = render(sheet(booking, true));
  expect(screen.getByText("PIN: 0042")).toBeTruthy();

  view.rerender(sheet(handedIn, true));
  expect(screen.getByText("You're free to explore!")).toBeTruthy();
  // In the store's time zone, not the phone's.
  expect(screen.getByText(/at 3:00/)).toBeTruthy();

  view.rerender(sheet(handedIn, false));
  view.rerender(sheet(handedIn, true));
  expect(screen.getByText(/and pick up your bags/)).toBeTruthy();
});

test("if the bags were handed in while the sheet was closed, it opens with the code", () => {
  const view = render(sheet(booking, false));
  view.rerender(sheet(handedIn, false));
  view.rerender(sheet(handedIn, true));
  expect(screen.getByText("PIN: 0042")).toBeTruthy();
});

test.each(["Cafe", "The UPS Store"])(
  "the clock's check-in doesn't send anybody at a %s with bags in hand to pick them up",
  (type) => {
    const store = { ...booking.store, type } as Reservation["store"];
    const view = render(sheet({ ...booking, store }, true));
    expect(screen.getByText(/hand over your bags/)).toBeTruthy();
    view.rerender(sheet({ ...handedIn, store, checkInSource: "AUTO" }, true));
    expect(screen.getByTestId("booking-pin")).toBeTruthy();
    expect(screen.queryByText(/pick up your bags/)).toBeNull();
  },
);

test("a parcel shop gets the booking code", () => {
  const store = { ...booking.store, type: "The UPS Store" } as Reservation["store"];
  render(sheet({ ...booking, store }, true));
  expect(screen.getByText("K7QP2M")).toBeTruthy();
  expect(screen.queryByText(/PIN/)).toBeNull();
});
