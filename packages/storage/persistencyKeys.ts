/**
 * All keys under which the app keeps something on people's devices. Never change a key's text: what
 * was kept under the old one would be lost.
 */
export const PersistencyKeys = {
  ANONYMOUS_ID: "ajs_anonymous_id",
  AUTH_TOKEN_KEY: "AUTH_TOKEN_KEY",
  LANG_KEY: "LANG_KEY",
  ENVIRONMENT_KEY: "ENVIRONMENT_KEY",
  PUSH_NOTIFICATION_TOKEN: "PUSH_NOTIFICATION_TOKEN_KEY",
  PUSH_NOTIFICATION_TOKEN_SENT_TO_SERVER: "PUSH_NOTIFICATION_TOKEN_SENT_TO_SERVER_KEY",
  PREFERRED_PAYMENT_METHOD_TYPE: "PREFERRED_PAYMENT_METHOD_TYPE",
  COOKIE_PREFERENCES: "COOKIE_PREFERENCES",
  KEPT_BOOKINGS: "KEPT_BOOKINGS",
  LOCKER_VISITS: "LOCKER_VISITS",
  BAGS_WITH_CUSTOMER: "BAGS_WITH_CUSTOMER",
  UNSENT_MESSAGES: "UNSENT_MESSAGES",
  PICTURES_UNDER_WAY: "PICTURES_UNDER_WAY",
  SHOW_BRAND_AWARENESS_MODAL: "SHOW_BRAND_AWARENESS_MODAL",
  APP_INVITATION: "APP_INVITATION",
  ANONYMOUS_ID_STORE: "anonymous-id",
  COOKIE_PREFERENCES_STORE: "cookie-preferences",
  COUPON: "coupon",
  DEPLOYMENT: "__vdpl",
  FAVORITE_STORES: "favorite-stores",
  FLAG_OVERRIDES: "flag-overrides",
  /** Set while the phone may still get notifications of a customer who has signed out. */
  FORMER_NOTIFICATIONS: "former_notifications",
  KIOSK: "useKioskStore",
  KIOSK_CRASHES: "kiosk_crashes",
  KIOSK_GUESTS: "kiosk_guests",
  KIOSK_PAYMENT: "kiosk_payment",
  LAST_PAGE: "last_page",
  LAST_UPDATE_CHECK: "lastUpdateCheck",
  LOCATION_PROMPT: "location-prompt",
  MESSENGER_DEVICE_ID: "messenger_device_id",
  MESSENGER_OWNER: "messenger_owner",
  OPEN_MOVES: "open_moves",
  /** The notification opened last. After a reload, the platform reports the same tap again. */
  OPENED_NOTIFICATION: "lastHandledNotification",
  OWN_LOCALE: "own_locale",
  REFERRAL: "referral",
  REPLACED_BOOKING: "replaced_booking",
  RESERVATION_NONCES: "reservation_nonces",
  RWG_TOKEN: "rwg_token",
  SEARCH_COUNTRY: "useSearchCountry",
  SEARCH_HISTORY: "search-history",
  SENT_CHANGES: "sent_changes",
  SENT_TIPS: "sent_tips",
  /**
   * Set before a restart after a crash, so that the app doesn't open the link or notification again
   * that may have caused it.
   */
  SKIP_LAUNCH_URL: "skipLaunchUrl",
  UNFINISHED_BOOKINGS: "unfinished_bookings",
  UNSAVED_LOCALE: "unsaved_locale",
} as const;
