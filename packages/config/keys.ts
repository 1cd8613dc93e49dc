/** Remote settings that hold a value. */
export const ConfigValue = {
  SubmitEmailReviewDestination: "config_submit_email_review_destination",
  SubmitReviewDefaultGmbLink: "config_submit_review_default_gmb_link",
  SubmitReviewDestination: "config_submit_review_destination",
  SubmitReviewAskFeedback: "config_submit_review_ask_feedback",
  SubmitReviewDestinationRouting: "config_submit_review_destination_routing",
  StoresUsingExternalGMBForReviews: "config_stores_using_external_gmb_for_reviews",
  KioskSessionReplaySampleRate: "config_kiosk_session_replay_sample_rate",
  KioskSampleRate: "config_kiosk_sample_rate",
  KioskForceUpdateSeconds: "config_kiosk_force_update_seconds",
  PromotionBuyXGetY: "config_promotion_buy_x_get_y",
  LoyaltyProgramCouponCodes: "config_loyalty_program_coupon_codes",
} as const;

/** Remote settings that are on or off. */
export const FeatureFlag = {
  ConfirmationAppDownloadModal: "feature_confirmation_app_download_modal",
  StripeCobrandedPayments: "feature_stripe_cobranded_payments",
  HideBadgesStoreDetails: "feature_hide_badges_on_store_details",
  DisplayRealStorePicture: "feature_display_real_store_picture",
  ExcessBaggageQRCode: "feature_excess_baggage_qr_code",
  ConsolidateUSPsV2: "feature_consolidate_usps_v2",
} as const;

/** Flags of the experiment service. */
export const Feature = {
  MinAppVersion: "min-app-version",
  PayPal: "paypal",
  Pusher: "pusher",
  Sendbird: "sendbird",
  LockersDopuRecordings: "lockers-dopu-recordings",
  Lockers: "enable-lockers",
} as const;

/** Pages that the operator may serve beside the app, as a build's settings name them. */
export const OWN_PAGES = ["terms", "privacy", "faq", "packages", "parcel-shops"] as const;
