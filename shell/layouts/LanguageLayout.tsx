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

/**
 * When this layout mounts, the app takes over the language in the address. From then on, the
 * address follows the app's language.
 */
function SyncLocaleAndPath() {
  const { language } = useLocale();
  const params = useGlobalSearchParams<{ language?: string }>();
  const pathname = useAppPathname();
  const navigation = useMainNavigation();
  const layoutRoute = useNavigation<{ setParams: (params: { language: string }) => void }>();
  const isFirst = useRef(true);
  const writtenLanguage = useRef(language);

  // A path of one segment may be a screen's name. `LanguageIndexRedirect` then sets the language.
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
    // Change both routes: the language belongs to this layout's route, and the screen's has a copy.
    layoutRoute.setParams({ language });
    navigation.setParams({ language });
  });

  useEffect(() => {
    // On a phone, the first effects run before the path is known.
    if (isRedirect || !pathLanguage) return;
    const isMismatch = pathLanguage !== language;
    // A kiosk keeps its own language: the address may still name the last guest's.
    const isKiosk = useKioskStore.getState().enabled;
    const isAdopted = isFirst.current && !isKiosk;
    const isChosen = writtenLanguage.current !== language;
    isFirst.current = false;
    writtenLanguage.current = language;
    if (!isMismatch) return;
    if (isAdopted) return adoptPathLanguage();
    if (isChosen) return writeLanguage();
    // The browser's Back has brought an address with an older language. Wait until the router has
    // finished that step. Otherwise it would take our change for another step back, which can leave
    // the app.
    const afterStep = setTimeout(writeLanguage);
    return () => clearTimeout(afterStep);
  }, [isRedirect, language, pathLanguage]);

  return null;
}
