import { useEffect, useEffectEvent, useRef } from "react";
import { Slot, useGlobalSearchParams, useNavigation } from "expo-router";

import { Config } from "@tarvik/config/config";
import { Datadog } from "@tarvik/datadog/datadog";
import { useLocale } from "@tarvik/i18n/useTranslation";
import { useKioskStore } from "@tarvik/kiosk/useKioskStore";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useNavigationTracking } from "@tarvik/navigation/useNavigationTracking";
import { useAppPathname } from "@tarvik/navigation/useScreenName";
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
  const params = useGlobalSearchParams<{ language?: string }>();
  const pathname = useAppPathname();
  const navigation = useMainNavigation();
  const layoutRoute = useNavigation<{ setParams: (params: { language: string }) => void }>();
  const isFirst = useRef(true);
  const writtenLanguage = useRef(language);

  // A path of one segment may be a screen's name; its redirect sets the language.
  const isRedirect = pathname === AppRoute.LanguageRootRedirect;
  const pathLanguage = params.language;

  const adoptPathLanguage = useEffectEvent(() => {
    const wanted = Object.values(Config.locales).find(
      (record) => record.language === pathLanguage?.toLowerCase(),
    );
    if (wanted) setLocale(wanted.locale).catch((error) => Datadog.addError(error));
    else navigation.replace({ pathname, params });
  });

  const writeLanguage = useEffectEvent(() => {
    // The segment belongs to this layout's route, and the screen's route has a copy of it.
    layoutRoute.setParams({ language });
    navigation.setParams({ language });
  });

  useEffect(() => {
    // A phone learns only after the first effects which page it opens.
    if (isRedirect || !pathLanguage) return;
    const isMismatch = pathLanguage !== language;
    // A store's tablet has a language of its own; the address may still name the last guest's.
    const isKiosk = useKioskStore.getState().enabled;
    const isAdopted = isFirst.current && !isKiosk;
    const isChosen = writtenLanguage.current !== language;
    isFirst.current = false;
    writtenLanguage.current = language;
    if (!isMismatch) return;
    if (isAdopted) return adoptPathLanguage();
    if (isChosen) return writeLanguage();
    // A step back has brought an older address. Rewritten before the router has ended that step,
    // it would be taken for one more, which can leave the app.
    const afterStep = setTimeout(writeLanguage);
    return () => clearTimeout(afterStep);
  }, [isRedirect, language, pathLanguage]);

  return null;
}
