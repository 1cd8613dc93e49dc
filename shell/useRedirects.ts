import { useEffect } from "react";

import { useKioskStore } from "@tarvik/kiosk/useKioskStore";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useAppPathname } from "@tarvik/navigation/useScreenName";

import { useAppLoading } from "./appLoading";

/** Keeps kiosks in the kiosk's screens, and all other devices out of them. */
export function useRedirects() {
  const { loading } = useAppLoading();
  const isKiosk = useKioskStore.useEnabled();
  const pathname = useAppPathname();
  const navigation = useMainNavigation();

  useEffect(() => {
    if (loading) return;
    const isInKiosk = pathname.startsWith(AppRoute.KioskRoot);
    if (isInKiosk === isKiosk) return;
    navigation.reset({ routes: [{ name: isKiosk ? AppRoute.KioskRoot : AppRoute.Search }] });
  }, [loading, isKiosk, pathname, navigation]);
}
