import { useEffect, useRef } from "react";
import { Slot, useGlobalSearchParams } from "expo-router";

import { Config } from "@tarvik/config/config";
import { Datadog } from "@tarvik/datadog/datadog";
import { useLocale } from "@tarvik/i18n/useTranslation";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useNavigationTracking } from "@tarvik/navigation/useNavigationTracking";
import { setLocale } from "@tarvik/rn-app/locale";

export function LanguageLayout() {
  return (
    <>
      <NavigationTracking />
      <SyncLocaleAndPath />
      <Slot />
    </>
  );
}

function NavigationTracking() {
  useNavigationTracking();
  return null;
}

/** The address names the language once, when this layout mounts; from then on the interface does. */
function SyncLocaleAndPath() {
  const { language } = useLocale();
  const { language: pathLanguage } = useGlobalSearchParams<{ language?: string }>();
  const navigation = useMainNavigation();
  const isMounted = useRef(false);
  const isMismatch = Boolean(pathLanguage) && pathLanguage !== language;

  useEffect(() => {
    if (!isMismatch) {
      isMounted.current = true;
      return;
    }
    if (isMounted.current) {
      navigation.setParams({ language });
      return;
    }
    isMounted.current = true;
    const wanted = Object.values(Config.locales).find(
      (record) => record.language === pathLanguage?.toLowerCase(),
    );
    if (wanted) setLocale(wanted.locale).catch((error) => Datadog.addError(error));
    else navigation.setParams({ language });
  }, [isMismatch, language, navigation, pathLanguage]);

  return null;
}
