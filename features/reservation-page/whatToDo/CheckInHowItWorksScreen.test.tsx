import { render, screen } from "@testing-library/react-native";
import type { ReactNode } from "react";

import type { Reservation } from "@/features/booking";
import { IcuTranslatorProvider } from "@tarvik/i18n/icuTranslator";
import { QueryCacheProvider } from "@tarvik/query-cache/QueryCacheProvider";

import { CheckInHowItWorksScreen } from "./CheckInHowItWorksScreen";

let mockReservation: Reservation;
jest.mock("@/features/reservation/ReservationProvider", () => ({
  ReservationProvider: ({ children }: { children: ReactNode }) => children,
  useReservation: () => ({ reservation: mockReservation }),
}));
const mockNavigation = { canGoBack: () => true, goBack: jest.fn() };
jest.mock("@tarvik/navigation/useMainNavigation", () => ({
  useMainNavigation: () => mockNavigation,
}));
jest.mock("@tarvik/navigation/useRouteParams", () => ({
  useRouteParams: () => ({ params: { reservationId: "R1" } }),
}));
jest.mock("@tarvik/navigation/useScreenFocus");
jest.mock(
  "react-native-safe-area-context",
  () => jest.requireActual("react-native-safe-area-context/jest/mock").default,
);

const shop = { id: "S1", type: "Cafe" };
const parcelShop = { id: "S2", type: "The UPS Store" };

test.each([
  ["a shop that scans", { checkInMethod: "MANUAL", store: shop }, "Show QR code"],
  ["a parcel shop", { checkInMethod: "MANUAL", store: parcelShop }, "Show booking code"],
  ["a shop without codes", { checkInMethod: "AUTO", store: shop }, undefined],
  ["a locker in a parcel shop", { checkInMethod: "LOCKER_APP", store: parcelShop }, "Understood"],
  ["a cancelled booking", { checkInMethod: "MANUAL", store: shop, status: "CANCELLED" }, undefined],
])("the button for %s", (_, fields, expected) => {
  mockNavigation.goBack.mockClear();
  mockReservation = { id: "R1", pin: "0042", status: "CONFIRMED", ...fields } as Reservation;
  render(
    <QueryCacheProvider>
      <IcuTranslatorProvider>
        <CheckInHowItWorksScreen />
      </IcuTranslatorProvider>
    </QueryCacheProvider>,
  );
  const buttons = ["Show QR code", "Show booking code", "Understood"];
  const shown = buttons.filter((name) => screen.queryByRole("button", { name }));
  expect(shown).toEqual(expected ? [expected] : []);
  // A friend on the way must read that the booking was cancelled, which only its own page says.
  const isCancelled = mockReservation.status === "CANCELLED";
  expect(mockNavigation.goBack).toHaveBeenCalledTimes(isCancelled ? 1 : 0);
});
