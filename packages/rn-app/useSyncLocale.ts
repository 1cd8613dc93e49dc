import { useEffect, useEffectEvent } from "react";

import { Analytics } from "@tarvik/analytics/analytics";
import { Datadog } from "@tarvik/datadog/datadog";
import { getLocale } from "@tarvik/i18n/locales";
import { useLocale, useTranslation } from "@tarvik/i18n/useTranslation";

import { followProfile, forgetUnsavedLocale, readUnsavedLocale, resetLanguageOf } from "./locale";
import type { ResettableNavigation } from "./resetNavigationLanguage";

/**
 * Follows the locale of the signed-in user's profile. Only a change of that value counts: a
 * language that the person has chosen on this device is not taken back by an old profile, but
 * saved there when that hasn't worked yet.
 */
export function useSyncLocale({
  locale,
  onSave,
  navigationRef,
  onLocaleChange,
}: {
  locale?: string | null;
  onSave?: (locale: string) => Promise<unknown>;
  /** Its routes are given the new language first. */
  navigationRef?: { current: ResettableNavigation | null };
  /** Told of another language in the profile, also of one that the app doesn't know. */
  onLocaleChange?: (locale: string) => void;
}) {
  const current = useLocale().locale;
  const follow = useEffectEvent(async (wanted: string) => {
    const unsaved = await readUnsavedLocale();
    if (unsaved) {
      if (unsaved !== wanted) await onSave?.(unsaved);
      return forgetUnsavedLocale();
    }
    if (wanted === current) return;
    onLocaleChange?.(wanted);
    const record = getLocale("locale", wanted);
    if (!record) return;
    if (navigationRef?.current) await resetLanguageOf(navigationRef.current, record.locale);
    await followProfile(record.locale);
  });

  useEffect(() => {
    if (locale) follow(locale).catch((error) => Datadog.addError(error));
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
