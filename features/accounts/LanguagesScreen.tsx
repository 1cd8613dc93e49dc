import { useUser } from "@/features/booking";
import { useAuth } from "@tarvik/auth/useAuth";
import { Config } from "@tarvik/config/config";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useGoBack } from "@tarvik/navigation/useGoBack";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useWhileFocused } from "@tarvik/navigation/useWhileFocused";
import { LanguagesScreen as LanguageChoice } from "@tarvik/rn-app/LanguagesScreen";
import { selectLocale } from "@tarvik/rn-app/locale";

export function LanguagesScreen() {
  const { authenticated } = useAuth();
  const { updateUser } = useUser();
  const navigation = useMainNavigation();
  const goBack = useWhileFocused(
    useGoBack({ fallback: () => navigation.navigate(AppRoute.Settings) }),
  );
  const save = authenticated ? (locale: string) => updateUser({ locale }) : undefined;

  return (
    <LanguageChoice
      locales={Config.locales}
      onGoBack={goBack}
      onSelectLocale={(locale) => selectLocale(locale, save)}
    />
  );
}
