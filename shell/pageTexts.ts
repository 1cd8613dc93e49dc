import type { TextKey } from "@tarvik/i18n/textKeys";
import type { AppRouteName } from "@tarvik/navigation/appRoute";

type PageTexts = { [Name in AppRouteName]?: TextKey };

const addPaymentMethod = "screens.checkout.payment.addPaymentMethod";
const booking = "cmp.activeReservationBanner.currentReservation2";
const help = "screen.getHelp.howCanWeHelp";
const redeemCoupon = "screen.redeemCoupon.title";
const signIn = "auth:cmp.loginForm.enterPhoneTitle";

/**
 * The titles of pages in browsers, search engines and shared links. Other pages have the app's
 * name.
 */
export const pageTitles: PageTexts = {
  AddPaymentMethod: addPaymentMethod,
  BagPictureCamera: "screen.bagPictureCamera.title",
  BookingLogin: signIn,
  CancelBooking: "screen.bookingDetails.components.getSupport.cancelBooking",
  Chat: "screen.chatScreen.title",
  Checkout: "screens.checkout.header.yourBooking",
  Confirmation: booking,
  Confirmation_BookingConfirmed: booking,
  Confirmation_BookingRefund: "screens.bookingRefund.title",
  Confirmation_CheckInHowItWorks: "screen.checkInHowItWorks.title",
  Confirmation_GettingThere: "screens.checkout.header.gettingThere",
  Credits: "screens.checkout.priceBreakdown.credits",
  EditProfile: "screen.editProfile.editProfile",
  Favorites: "screen.favorites.titleV2",
  GetHelp: help,
  InstantBooking: "screen.instantBooking.title",
  Languages: "screen.settingsScreen.languages",
  Location_AddCredential: "screens.addCredential.titleVariant",
  Location_AddPaymentMethod: addPaymentMethod,
  Location_ChoosePaymentMethod: "screen.choosePaymentMethod.title",
  Location_Lockers: "screen.lockerSelection.header.howManyLockers",
  Location_PaymentMethods: "payments:screen.paymentMethods.paymentMethods",
  Location_RedeemCoupon: redeemCoupon,
  Login: signIn,
  PartnershipBooking: "screen.partnershipBooking.title2",
  RebookAtOtherStore: "cmp.rebookAtOtherStore.storeSelection.title3",
  RedeemCoupon: redeemCoupon,
  Referral: "screen.settingsScreen.referralV2",
  Report: help,
  Reservations: "screen.reservations.titleV3",
  Settings: "cmp.navigationHeader.menu",
  SimplifiedReservationDetails: booking,
  StoreDelisted: "screen.storeDelisted.title",
  SubmitReview: "cmp.bookingConfirmation.yourReview",
  UpdateReservationEmail: "screen.updateReservationEmail.title2",
};

/** The descriptions of pages. Other pages have the app's. */
export const pageDescriptions: PageTexts = {
  Favorites: "screen.favorites.empty.description",
  Referral: "screen.referralScreen.descriptionV3",
  StoreDelisted: "screen.storeDelisted.subTitle",
};
