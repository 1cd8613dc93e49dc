/** The campaign names of links that invite to download the app. */
export const Campaigns = {
  SEARCH_DOWNLOAD_APP_BANNER: "search_download_app_banner",
  BOOKING_CONFIRMATION_DOWNLOAD_APP_MODAL: "bc_new_download_app_modal",
  BOOKING_CONFIRMATION_DOWNLOAD_APP_BANNER: "bc_download_app_banner",
  RESERVATION_DETAILS_DESKTOP_LANDING_PAGE: "reservation_details_desktop_landing_page",
  KIOSK_BOOKING_CONFIRMATION: "kiosk_booking_confirmation",
} as const;
