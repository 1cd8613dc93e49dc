import { type AppRouteName, findRouteName, toCustomerTemplate } from "./appRoute";

/** Screens with a layout for wide windows. All others keep the phone's column there. */
const wideScreens: AppRouteName[] = [
  "AddPaymentMethod",
  "BookingLogin",
  "CancelBooking",
  "Chat",
  "Checkout",
  "Confirmation",
  "Confirmation_BookingRefund",
  "Confirmation_CheckInHowItWorks",
  "Confirmation_GettingThere",
  "Credits",
  "EditProfile",
  "Favorites",
  "GetHelp",
  "InstantBooking",
  "KioskRoot",
  "Location",
  "Location_AddCredential",
  "Location_AddPaymentMethod",
  "Location_ChoosePaymentMethod",
  "Location_PaymentMethods",
  "Location_RedeemCoupon",
  "Login",
  "PartnershipBooking",
  "RebookAtOtherStore",
  "RedeemCoupon",
  "Referral",
  "Report",
  "Reservations",
  "Search",
  "Settings",
  "UpdateReservationEmail",
];

export const hasWideLayout = (name: AppRouteName | undefined) =>
  name !== undefined && wideScreens.includes(name);

/** For a screen of the customer's stack, by the name that the router gives it there. */
export const isWideCustomerScreen = (routeName: string) =>
  hasWideLayout(findRouteName(toCustomerTemplate(routeName)));
