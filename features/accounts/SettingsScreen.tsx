import { useEffect } from "react";
import { ScrollView, View } from "react-native";
import { SafeAreaView } from "react-native-safe-area-context";
import Luggage from "lucide-react-native/icons/luggage";
import UserRound from "lucide-react-native/icons/user-round";
import Wallet from "lucide-react-native/icons/wallet";

import { useGetActiveReservations } from "@/features/booking";
import { useUser } from "@/features/customer";
import { BottomBar } from "@/features/tab-bar";
import { isVerifiedTarvikian } from "@tarvik/auth/isVerifiedTarvikian";
import { useAuth } from "@tarvik/auth/useAuth";
import { Config } from "@tarvik/config/config";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { useScreenFocusEffect } from "@tarvik/navigation/useScreenFocus";
import { AppVersionButton } from "@tarvik/rn-app/AppVersionButton";
import { LoginCard } from "@tarvik/rn-app/LoginCard";
import { ActionList } from "@tarvik/rn-components/ActionList";
import { Logo } from "@tarvik/rn-components/Logo";
import { ScreenHeader } from "@tarvik/rn-components/ScreenHeader";
import { Tabs } from "@tarvik/rn-components/Tabs";
import { tw } from "@tarvik/theme/tw";
import { useIsCompact } from "@tarvik/theme/useIsCompact";

import { useLinks } from "./useLinks";
import { useOpenSupport } from "./useOpenSupport";

const card = "rounded-xl bg-white shadow-md";

export function SettingsScreen() {
  const { openSupport } = useRouteParams<{ openSupport?: boolean }>().params;
  const { setParams } = useMainNavigation();
  const showSupport = useOpenSupport();
  useEffect(() => {
    if (openSupport !== true) return;
    // Wait until this screen has slid in, because the messenger opens on top of it.
    const timer = setTimeout(() => {
      void showSupport();
      // Otherwise the messenger would open again with each reload and each return to this screen.
      setParams({ openSupport: "" });
    }, 500);
    return () => clearTimeout(timer);
  }, [openSupport, setParams, showSupport]);

  return (
    <View style={tw`flex-1 bg-neutral-50`}>
      <SafeAreaView edges={["top", "left", "right"]} style={tw`flex-1`}>
        <Header />
        <ScrollView showsVerticalScrollIndicator={false}>
          <View style={tw`w-full max-w-[512px] gap-4 self-center p-5`}>
            <FeaturedLinks />
            <Links />
            <Footer />
          </View>
        </ScrollView>
      </SafeAreaView>
      <BottomBar />
    </View>
  );
}

function Header() {
  const { t } = useTranslation();
  const isCompact = useIsCompact();
  const navigation = useMainNavigation();
  if (isCompact) {
    return (
      <ScreenHeader center={<Logo width={91} height={20} />} viewStyle={tw`border-b-0 bg-white`} />
    );
  }
  const title = t("screen.settingsScreen.menu");
  return (
    <ScreenHeader
      title={title}
      breadcrumbStep={[{ name: t("screen.settingsScreen.search") }, { name: title, active: true }]}
      onGoBack={() => navigation.navigate(AppRoute.Search)}
      innerViewStyle={tw`max-w-[512px]`}
      viewStyle={tw`bg-white`}
    />
  );
}

function FeaturedLinks() {
  const { t } = useTranslation();
  const { authenticated } = useAuth();
  const { user } = useUser();
  const { activeReservations, refetch } = useGetActiveReservations();
  const navigation = useMainNavigation();

  useScreenFocusEffect(() => {
    if (authenticated) void refetch();
  }, [authenticated, refetch]);

  if (!authenticated) return <LoginCard onPress={() => navigation.navigate(AppRoute.Login)} />;
  return (
    <Tabs
      items={[
        {
          label: t("screen.settingsScreen.reservationsV3"),
          icon: <Luggage />,
          notificationCount: activeReservations.length,
          onPress: () => navigation.navigate(AppRoute.Reservations),
        },
        {
          label: t("screen.settingsScreen.wallet"),
          icon: <Wallet />,
          onPress: () => navigation.navigate(AppRoute.Credits),
        },
        {
          label: t("screen.settingsScreen.profile"),
          icon: <UserRound />,
          image: user.profilePictureUrl ?? undefined,
          onPress: () => navigation.navigate(AppRoute.EditProfile),
        },
      ]}
      style={tw`${card} p-5`}
    />
  );
}

function Links() {
  return useLinks().map((actions, index) => (
    <ActionList
      key={index}
      actions={actions}
      itemStyle={tw`px-5`}
      style={tw`${card} overflow-hidden`}
    />
  ));
}

function Footer() {
  const { user } = useUser();
  const navigation = useMainNavigation();
  return (
    <View style={tw`items-center py-2`}>
      <AppVersionButton
        disabled={Config.id === "PRODUCTION" && !isVerifiedTarvikian(user)}
        onPress={() => navigation.navigate(AppRoute.DeveloperOptions)}
      />
    </View>
  );
}
