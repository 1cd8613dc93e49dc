import { View } from "react-native";

import { useBasketAnalyticsDataForSearch } from "@/features/booking";
import { useUser } from "@/features/customer";
import { PlaceAutocomplete } from "@/features/places/PlaceAutocomplete";
import { getStayParams } from "@/features/stay";
import { useAuth } from "@tarvik/auth/useAuth";
import { Config } from "@tarvik/config/config";
import { hasOwnPage } from "@tarvik/config/hasOwnPage";
import { useLocale, useTranslation } from "@tarvik/i18n/useTranslation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useScreenName } from "@tarvik/navigation/useScreenName";
import { LanguageSelector } from "@tarvik/rn-app/LanguageSelector";
import { selectLocale } from "@tarvik/rn-app/locale";
import { openMarketing } from "@tarvik/rn-app/openLink";
import { Logo } from "@tarvik/rn-components/Logo";
import {
  NavigationBar,
  NavigationBarBrand,
  NavigationBarLink,
} from "@tarvik/rn-components/NavigationBar";
import { tw } from "@tarvik/theme/tw";

/** The header of wide layouts. */
export default function MainNavigatorHeader() {
  const { t } = useTranslation();
  const { language } = useLocale();
  const { authenticated } = useAuth();
  const { updateUser } = useUser();
  const navigation = useMainNavigation();
  const isSearch = useScreenName() === "Search";
  const searchAnalyticsData = useBasketAnalyticsDataForSearch();

  const saveLocale = authenticated ? (locale: string) => updateUser({ locale }) : undefined;

  return (
    <NavigationBar style={tw`shadow-sm`}>
      <NavigationBarBrand onPress={() => void openMarketing({ language, path: "/" })}>
        <Logo height={28} width={127} />
      </NavigationBarBrand>
      <View style={tw`flex-1`} />
      <PlaceAutocomplete
        onSearch={() => {
          // Pass on only the stay. The page's other parameters may hold the key to a booking, which
          // would then work for anybody who gets the search's address.
          if (!isSearch) navigation.returnTo(AppRoute.Search, getStayParams());
        }}
        searchAnalyticsData={searchAnalyticsData}
      />
      <View style={tw`max-w-[20%] flex-1`} />
      {hasOwnPage("faq") && (
        <NavigationBarLink
          onPress={() => void openMarketing({ language, path: "#faq" })}
          text={t("cmp.navigationHeader.faq")}
        />
      )}
      <NavigationBarLink
        onPress={() => navigation.switchTo(AppRoute.Reservations)}
        text={t("cmp.navigation.bottomNavigation.bookings")}
      />
      <NavigationBarLink
        onPress={() => navigation.switchTo(AppRoute.Favorites)}
        text={t("cmp.navigation.bottomNavigation.favorites")}
      />
      <NavigationBarLink
        onPress={() => navigation.switchTo(AppRoute.Settings)}
        text={t("cmp.navigationHeader.menu")}
      />
      <LanguageSelector
        locales={Config.locales}
        onSelectLocale={(locale) => selectLocale(locale, saveLocale)}
      />
    </NavigationBar>
  );
}
