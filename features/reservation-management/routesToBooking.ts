import { AppRoute } from "@tarvik/navigation/appRoute";

/** The list of bookings with the screens below it, for `navigation.reset`. */
export const routesToBookings = () => [
  { name: AppRoute.Search },
  { name: AppRoute.Settings },
  { name: AppRoute.Reservations },
];

/** The same with a booking's page on top, from which "back" leads to the list. */
export const routesToBooking = (reservationId: string) => [
  ...routesToBookings(),
  { name: AppRoute.Confirmation, params: { reservationId } },
];
