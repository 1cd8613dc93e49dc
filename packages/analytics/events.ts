// Don't correct these names, even misspelt ones: the services that receive the events know them as
// they are.

export const AuthEvents = {
  LoggedIn: "Logged In",
  LoggedOut: "Logged Out",
  TriggeredFallbackSmsOTP: "Triggered Fallback OTP (SMS)",
  ChangedPhoneCountryCode: "Changed Phone Country Code",
  VerifyShown: "Verify Shown",
  VerifySkipped: "Verify Skipped",
  VerifySentCode: "Verify Sent Code",
  VerifyCompleted: "Verify Completed",
  SocialLoginFailed: "Social Login Failed",
} as const;

export const LocationEvents = {
  LocationsFiltered: "Locations Filtered",
  LocationsSearched: "Locations Searched",
  LocationsRetrieved: "Locations Retrieved",
  AskedForGeolocationPermissions: "Asked For Geolocation Permissions",
  ReadPermissionsTimeout: "Read Geolocation Permissions Timeout",
  RequestPermissionsTimeout: "Request Geolocation Permissions Timeout",
} as const;

export const OrderEvents = {
  ProductViewed: "Product Viewed",
  CustomerProfileEntered: "Customer Profile Completed",
  PaymentInfoEntered: "Payment Info Entered",
  PaymentInfoEnteredFailed: "Payment Info Entered Failed",
  SupportedPaymentsDetected: "Supported Payments Detected",
  PaymentCTAShown: "Payment CTA Shown",
  ChangePaymentMethodButtonPressed: "Change Payment Method Button Pressed",
  ChangedPreferedPayment: "Changed Prefered Payment",
  OrderCompleted: "Order Completed",
  OrderUpdated: "Order Updated",
  OrderCancelled: "Order Cancelled",
  BookingFailed: "Booking Failed",
  TippedStore: "Tipped Store",
  TipSelected: "Tip Selected",
  PromotionAvailableShown: "Promotion Available Shown",
  LockerDoorsSelected: "Locker Doors Selected",
  LockerDoorsUnavailable: "Locker Doors Unavailable",
} as const;

export const ReviewEvents = {
  ReviewsSortBy: "Sort Reviews By",
  ToggleReviewTranslations: "Toggle Review Translations",
  LoadMoreReviews: "Load more on Reviews List",
  ReviewCompleted: "Review Completed",
  BadFeedbackGiven: "Bad Feedback Given",
  BadFeedbackSkipped: "Bad Feedback Skipped",
  ReviewRatingSelected: "Review Rating Selected",
  ReviewReasonSelected: "Review Reason Selected",
  SubmitReviewPressed: "Pressed Submit Review",
  ReviewViewed: "Review Viewed",
} as const;

export const CouponEvents = {
  CouponEntered: "Coupon Entered",
  CouponApplied: "Coupon Applied",
  CouponDenied: "Coupon Denied",
  CouponRemoved: "Coupon Removed",
  CouponBannerShown: "Coupon Banner Shown",
} as const;

export const AppStateEvents = {
  LoadedSegment: "Loaded Segment",
} as const;

export const AppInteractionEvents = {
  PushNotificationOpened: "Push Notification Opened",
  LocaleChanged: "Locale Changed",
} as const;

export const AppUpdateEvents = {
  AppUpdateAlertDisplayed: "App Update Alert Displayed",
  AppUpdateAlertDismiss: "App Update Alert Dismiss",
  AppUpdateAlertUpdatePressed: "App Update Alert Update Pressed",
} as const;

export const ErrorEvents = {
  ErrorBoundary: "Error Boundary",
  ErrorBoundaryForceAppUpdate: "Error Boundary Force App Update",
} as const;

export const AmplitudeExperimentEvents = {
  Assignment: "[Experiment] Assignment",
  Exposure: "$exposure",
} as const;

export const SharedInteractionEvents = {
  EnterChat: "Enter Chat",
  TranslateConversationPressed: "Translate Conversation CTA Pressed",
  ShareReservationButtonPressed: "Share Reservation Button Pressed",
  ReservationShared: "Reservation Shared",
  SharedReservationVisited: "Shared Reservation Visited",
  CTAPressed: "CTAPressed",
} as const;

export const CalendarInteractionEvents = {
  DownloadApplePass: "Download Apple Pass",
  AddedEventToCalendar: "Added Event To Calendar",
} as const;

export const ModalEvents = {
  ToggleModal: "Toggle Modal",
} as const;

export const PanelEvents = {
  TogglePanel: "Toggle Panel",
  PanelStep: "Panel Step",
} as const;

export const LegalEvents = {
  CookieConsentDialogDisplayed: "Cookie Consent Dialog Displayed",
  PrivacyPolicyLinkPressed: "Privacy Policy Link Pressed",
  TermsOfServiceLinkPressed: "Terms Of Service Link Pressed",
  CookiesAllAccepted: "All Cookies Accepted",
  CookiesManagePreferences: "Cookies Manage Preferences Clicked",
  CookiesPreferencesSaved: "Cookies Preferences Saved",
} as const;

export const SupportEvents = {
  OpenedSupportChat: "Opened Support Chat",
  ClosedSupportChat: "Closed Support Chat",
} as const;
