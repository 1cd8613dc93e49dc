import { useEffect, useEffectEvent } from "react";

import { Analytics } from "@tarvik/analytics/analytics";
import { Datadog } from "@tarvik/datadog/datadog";
import { getLocale } from "@tarvik/i18n/locales";
import { useLocale, useTranslation } from "@tarvik/i18n/useTranslation";

import { setLocale } from "./locale";

/**
 * Follows the locale of the signed-in user's profile. Only a change of that value counts: a
 * language that the person has just chosen on this device is not taken back by an old profile.
 */
export function useSyncLocale({
  locale,
  onLocaleChange,
}: {
  locale?: string | null;
  onLocaleChange?: (locale: string) => void;
}) {
  const current = useLocale().locale;
  const follow = useEffectEvent((wanted: string) => {
    if (wanted === current) return;
    const record = getLocale("locale", wanted);
    if (record) setLocale(record.locale).catch((error) => Datadog.addError(error));
    onLocaleChange?.(wanted);
  });

  useEffect(() => {
    if (locale) follow(locale);
  }, [locale]);
}

/** Tells analytics and monitoring which language the app speaks. */
export function useTrackLocale({ isDatadogEnabled = true }: { isDatadogEnabled?: boolean } = {}) {
  const { language } = useTranslation().i18n;

  useEffect(() => {
    Analytics.identify(undefined, { locale: language });
  }, [language]);

  useEffect(() => {
    if (isDatadogEnabled) Datadog.addSessionContext("application", { locale: language });
  }, [language, isDatadogEnabled]);
}
