import { useUser } from "@/features/booking";
import { useAuth } from "@tarvik/auth/useAuth";
import { Config } from "@tarvik/config/config";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useGoBack } from "@tarvik/navigation/useGoBack";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { LanguagesScreen as LanguageChoice } from "@tarvik/rn-app/LanguagesScreen";
import { setLocale } from "@tarvik/rn-app/locale";

export function LanguagesScreen() {
  const { authenticated } = useAuth();
  const { updateUser } = useUser();
  const navigation = useMainNavigation();
  const goBack = useGoBack({ fallback: () => navigation.navigate(AppRoute.Settings) });

  const selectLocale = async (locale: string) => {
    // At once, also without a connection; the profile is told afterwards.
    await setLocale(locale);
    if (authenticated) await updateUser({ locale });
  };

  return (
    <LanguageChoice locales={Config.locales} onGoBack={goBack} onSelectLocale={selectLocale} />
  );
}
