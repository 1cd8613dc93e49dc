const customer = <Path extends string>(path: Path) => `/[language]/s${path}` as const;
const kiosk = <Path extends string>(path: Path) => `/[language]/kiosk${path}` as const;

/**
 * Every screen's name and path. Always use this table to open a screen, instead of writing its
 * path.
 */
export const AppRoute = {
  AddPaymentMethod: customer("/settings/add-payment"),
  BagPictureCamera: customer("/confirmation/[reservationId]/bag-picture-camera"),
  BookingLogin: customer("/location/[locationId]/login"),
  CancelBooking: customer("/confirmation/[reservationId]/cancel"),
  Chat: customer("/chat/[channelURL]"),
  Checkout: customer("/location/[locationId]/book"),
  Confirmation_BookingConfirmed: customer("/bookingConfirmed/[reservationId]"),
  Confirmation_BookingRefund: customer("/confirmation/[reservationId]/refund"),
  Confirmation_CheckInHowItWorks: customer("/confirmation/[reservationId]/how-it-works"),
  Confirmation_GettingThere: customer("/confirmation/[reservationId]/getting-there"),
  Confirmation: customer("/confirmation/[reservationId]"),
  Credits: customer("/settings/credits"),
  DeveloperOptions: customer("/settings/developer"),
  EditProfile: customer("/settings/edit-profile"),
  Favorites: customer("/settings/favorites"),
  GetHelp: customer("/confirmation/[reservationId]/get-help"),
  InstantBooking: customer("/location/[locationId]/instant-book"),
  LanguageRootRedirect: "/[language]",
  Languages: customer("/settings/languages"),
  Location_AddCredential: customer("/location/[locationId]/add-email"),
  Location_AddPaymentMethod: customer("/location/[locationId]/add-payment"),
  Location_ChoosePaymentMethod: customer("/location/[locationId]/choose-payment-method"),
  Location_Lockers: customer("/location/[locationId]/lockers"),
  Location_PaymentMethods: customer("/location/[locationId]/payment"),
  Location_RedeemCoupon: customer("/location/[locationId]/redeem-coupon"),
  Location: customer("/location/[locationId]"),
  Login: customer("/login"),
  NewsletterUnsubscribe: customer("/settings/newsletter-unsubscribe"),
  NotFound: "/+not-found",
  PartnershipBooking: customer("/location/[locationId]/partnership-book"),
  RebookAtOtherStore: customer("/confirmation/[reservationId]/rebook"),
  RedeemCoupon: customer("/settings/redeem-coupon"),
  Referral: customer("/settings/referral"),
  Report: customer("/confirmation/[reservationId]/report"),
  Reservations: customer("/reservations"),
  Root: "/",
  Search: customer(""),
  Settings: customer("/settings"),
  ShareStoreRedirect: customer("/location/share"),
  StoreDelisted: customer("/location/delisted"),
  SubmitReview: customer("/submit-review"),
  UpdateReservationEmail: customer("/confirmation/[reservationId]/update-email"),
  SimplifiedReservationDetails: customer("/confirmation/[reservationId]/simplified"),
  KioskAreYouAGuest: kiosk("/are-you-a-guest"),
  KioskBagPicker: kiosk("/bag-picker"),
  KioskConfirmation: kiosk("/confirmation"),
  KioskDurationPicker: kiosk("/duration-picker"),
  KioskHome: kiosk("/home"),
  KioskPersonalInfo: kiosk("/personal-info"),
  KioskRoot: kiosk(""),
  KioskStart: kiosk("/start"),
  KioskSummary: kiosk("/summary"),
} as const;

export type AppRouteName = keyof typeof AppRoute;
export type AppRoutePath = (typeof AppRoute)[AppRouteName];

const names = Object.keys(AppRoute) as AppRouteName[];

export const isAppRouteName = (name: string): name is AppRouteName => Object.hasOwn(AppRoute, name);

export const findRouteName = (template: string) =>
  names.find((name) => AppRoute[name] === template);

/**
 * The path of a customer's screen in `AppRoute`, found by the name that the router gives the
 * screen.
 */
export const toCustomerTemplate = (routeName: string) =>
  [AppRoute.Search, routeName.replace(/(^|\/)index$/, "")].filter(Boolean).join("/");
