import { useUser } from "@/features/customer";
import { useAuth } from "@tarvik/auth/useAuth";
import { Config } from "@tarvik/config/config";
import { useWhileFocused } from "@tarvik/navigation/useWhileFocused";
import { LanguagesScreen as LanguageChoice } from "@tarvik/rn-app/LanguagesScreen";
import { selectLocale } from "@tarvik/rn-app/locale";

import { useGoBackToSettings } from "./useGoBackToSettings";

export function LanguagesScreen() {
  const { authenticated } = useAuth();
  const { updateUser } = useUser();
  const goBack = useWhileFocused(useGoBackToSettings());
  const save = authenticated ? (locale: string) => updateUser({ locale }) : undefined;

  return (
    <LanguageChoice
      locales={Config.locales}
      onGoBack={goBack}
      onSelectLocale={(locale) => selectLocale(locale, save)}
    />
  );
}
