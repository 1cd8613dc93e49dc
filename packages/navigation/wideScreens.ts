import { type AppRouteName, findRouteName, toCustomerTemplate } from "./appRoute";

/** Screens with a layout for wide windows. All others keep the phone's column there. */
const wideScreens: AppRouteName[] = [
  "BookingLogin",
  "Chat",
  "Checkout",
  "Confirmation",
  "InstantBooking",
  "KioskRoot",
  "Location",
  "Location_AddCredential",
  "Location_AddPaymentMethod",
  "Location_ChoosePaymentMethod",
  "Location_PaymentMethods",
  "Location_RedeemCoupon",
  "PartnershipBooking",
  "Reservations",
  "Search",
];

export const hasWideLayout = (name: AppRouteName | undefined) =>
  name !== undefined && wideScreens.includes(name);

/** For a screen of the customer's stack, by the name that the router gives it there. */
export const isWideCustomerScreen = (routeName: string) =>
  hasWideLayout(findRouteName(toCustomerTemplate(routeName)));
