import { useMemo } from "react";
import FileText from "lucide-react-native/icons/file-text";
import Gift from "lucide-react-native/icons/gift";
import Globe from "lucide-react-native/icons/globe";
import Heart from "lucide-react-native/icons/heart";
import LifeBuoy from "lucide-react-native/icons/life-buoy";
import LogOut from "lucide-react-native/icons/log-out";
import Package from "lucide-react-native/icons/package";

import { useAuth } from "@tarvik/auth/useAuth";
import { Config } from "@tarvik/config/config";
import { hasOwnPage } from "@tarvik/config/hasOwnPage";
import { LegalLinks } from "@tarvik/consent/legalLinks";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { hasSupport } from "@tarvik/intercom/support";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { openLink } from "@tarvik/rn-app/openLink";
import type { Action } from "@tarvik/rn-components/ActionList";
import { useIsCompact } from "@tarvik/theme/useIsCompact";

import { useOpenSupport } from "./useOpenSupport";

interface Link extends Action {
  displayed: boolean;
}

const filterLinks = (links: Link[]) => links.filter(({ displayed }) => displayed);

/** The settings menu's entries, in groups. */
export function useLinks(): Action[][] {
  const { t } = useTranslation();
  const { authenticated, logout } = useAuth();
  const navigation = useMainNavigation();
  const isCompact = useIsCompact();
  const openSupport = useOpenSupport();

  return useMemo(() => {
    const groups: Link[][] = [
      [
        {
          label: t("screen.settingsScreen.favoritesV2"),
          icon: <Heart />,
          onPress: () => navigation.navigate(AppRoute.Favorites),
          displayed: true,
        },
      ],
      [
        {
          label: t("screen.settingsScreen.referralV2"),
          description: t("screen.settingsScreen.referralDescriptionV2"),
          icon: <Gift />,
          onPress: () => navigation.navigate(AppRoute.Referral),
          displayed: true,
        },
      ],
      [
        {
          label: t("screen.settingsScreen.receivePackagesV2"),
          icon: <Package />,
          onPress: () => openLink(`${Config.apps.packages}/packages/location`),
          displayed: hasOwnPage("packages"),
        },
      ],
      [
        {
          label: t("screen.settingsScreen.languages"),
          icon: <Globe />,
          onPress: () => navigation.navigate(AppRoute.Languages),
          displayed: isCompact,
        },
        {
          label: t("screen.settingsScreen.termsOfService"),
          icon: <FileText />,
          onPress: () => openLink(LegalLinks.TERMS),
          displayed: hasOwnPage("terms"),
        },
        {
          label: t("screen.settingsScreen.support"),
          icon: <LifeBuoy />,
          onPress: openSupport,
          displayed: hasSupport(),
        },
      ],
      [
        {
          label: t("screen.settingsScreen.signOut"),
          icon: <LogOut />,
          onPress: logout,
          displayed: authenticated,
        },
      ],
    ];
    return groups.map(filterLinks).filter((links) => links.length > 0);
  }, [t, authenticated, logout, navigation, isCompact, openSupport]);
}
