import type { TextKey } from "@tarvik/i18n/textKeys";
import type { AppRouteName } from "@tarvik/navigation/appRoute";

interface PageTexts {
  title: TextKey;
  description?: TextKey;
}

/** What browsers, search engines and shared links call a page; the others go by the app's name. */
export const pageTexts: { [Name in AppRouteName]?: PageTexts } = {
  AddPaymentMethod: { title: "screens.checkout.payment.addPaymentMethod" },
  BagPictureCamera: { title: "screen.bagPictureCamera.title" },
  BookingLogin: { title: "auth:cmp.loginForm.enterPhoneTitle" },
  CancelBooking: { title: "screen.bookingDetails.components.getSupport.cancelBooking" },
  Chat: { title: "screen.chatScreen.title" },
  Checkout: { title: "screens.checkout.header.yourBooking" },
  Confirmation: { title: "cmp.activeReservationBanner.currentReservation2" },
  Confirmation_BookingConfirmed: { title: "cmp.activeReservationBanner.currentReservation2" },
  Confirmation_BookingRefund: { title: "screens.bookingRefund.title" },
  Confirmation_CheckInHowItWorks: { title: "screen.checkInHowItWorks.title" },
  Confirmation_GettingThere: { title: "screens.checkout.header.gettingThere" },
  Credits: { title: "screens.checkout.priceBreakdown.credits" },
  EditProfile: { title: "screen.editProfile.editProfile" },
  Favorites: {
    title: "screen.favorites.titleV2",
    description: "screen.favorites.empty.description",
  },
  GetHelp: { title: "screen.getHelp.howCanWeHelp" },
  InstantBooking: { title: "screen.instantBooking.title" },
  Languages: { title: "screen.settingsScreen.languages" },
  Location_AddCredential: { title: "screens.addCredential.titleVariant" },
  Location_AddPaymentMethod: { title: "screens.checkout.payment.addPaymentMethod" },
  Location_ChoosePaymentMethod: { title: "screen.choosePaymentMethod.title" },
  Location_Lockers: { title: "screen.lockerSelection.header.howManyLockers" },
  Location_PaymentMethods: { title: "payments:screen.paymentMethods.paymentMethods" },
  Location_RedeemCoupon: { title: "screen.redeemCoupon.title" },
  Login: { title: "auth:cmp.loginForm.enterPhoneTitle" },
  PartnershipBooking: { title: "screen.partnershipBooking.title2" },
  RebookAtOtherStore: { title: "cmp.rebookAtOtherStore.storeSelection.title3" },
  RedeemCoupon: { title: "screen.redeemCoupon.title" },
  Referral: {
    title: "screen.settingsScreen.referralV2",
    description: "screen.referralScreen.descriptionV3",
  },
  Report: { title: "screen.getHelp.howCanWeHelp" },
  Reservations: { title: "screen.reservations.titleV3" },
  Settings: { title: "cmp.navigationHeader.menu" },
  SimplifiedReservationDetails: { title: "cmp.activeReservationBanner.currentReservation2" },
  StoreDelisted: {
    title: "screen.storeDelisted.title",
    description: "screen.storeDelisted.subTitle",
  },
  SubmitReview: { title: "cmp.bookingConfirmation.yourReview" },
  UpdateReservationEmail: { title: "screen.updateReservationEmail.title2" },
};
