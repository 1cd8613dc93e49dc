import { useEffect, useEffectEvent } from "react";

import { Analytics } from "@tarvik/analytics/analytics";
import { Datadog } from "@tarvik/datadog/datadog";
import { getLocale } from "@tarvik/i18n/locales";
import { useLocale, useTranslation } from "@tarvik/i18n/useTranslation";

import { followProfile, forgetUnsavedLocale, readUnsavedLocale } from "./locale";

/**
 * Follows the locale of the signed-in user's profile. Only a change of that value counts: a
 * language that the person has chosen on this device is not taken back by an old profile, but
 * saved there when that hasn't worked yet.
 */
export function useSyncLocale({
  locale,
  onSave,
}: {
  locale?: string | null;
  onSave?: (locale: string) => Promise<unknown>;
}) {
  const current = useLocale().locale;
  const follow = useEffectEvent(async (wanted: string) => {
    const unsaved = await readUnsavedLocale();
    if (unsaved) {
      if (unsaved !== wanted) await onSave?.(unsaved);
      return forgetUnsavedLocale();
    }
    const record = wanted === current ? undefined : getLocale("locale", wanted);
    if (record) await followProfile(record.locale);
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
