/** The remote settings that the maker's apps share. */
export const CommonFeatureFlag = {
  MonitoringDumbFeatureFlag: "monitoring_dumb_feature_flag",
  MonitoringDumbMultiVariantFeatureFlag: "monitoring_dumb_multi_variant_feature_flag",
  CookieConsentBehavior: "feature_consent_banner_behaviour",
  ReservationChatTranslation: "feature_reservation_chat_translation",
  DirectPaymentsEnabled: "feature_direct_store_payments",
} as const;
