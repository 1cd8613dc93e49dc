import type { EventProperties } from "@tarvik/analytics/types";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { lightImpact } from "@tarvik/rn-components/lightImpact";
import {
  ListItemAction,
  ListItemActionText,
  ListItemButton,
  ListItemIcon,
  ListItemText,
} from "@tarvik/rn-components/ListItem";
import { Spinner } from "@tarvik/rn-components/Spinner";
import { theme } from "@tarvik/theme/theme";
import { tw } from "@tarvik/theme/tw";
import { nop } from "@tarvik/utils/nop";
import LocateFixed from "lucide-react-native/icons/locate-fixed";
import { useCallback } from "react";
import { Keyboard, type StyleProp, type ViewStyle } from "react-native";

import { useLocation } from "./location/useLocation";
import { useLocationPermission } from "./location/useLocationPermission";
import { useOpenSettings } from "./location/useOpenSettings";

interface Props {
  /** Called when the search has moved to the device's position. */
  onDismiss?: () => void;
  searchAnalyticsData?: EventProperties;
  style?: StyleProp<ViewStyle>;
}

/** The first row in a list of places: "Near me". */
export function PlaceListGeolocationButton({ onDismiss, searchAnalyticsData, style }: Props) {
  const { t } = useTranslation("rn-app");
  const { hasPermission, isChecking } = useLocationPermission();
  const { onPressNearMeAction, handleUserGavePermissionsFromSettings } = useLocation();
  const openExternalSettings = useOpenSettings({
    callback: useCallback(() => {
      handleUserGavePermissionsFromSettings().catch(nop);
    }, [handleUserGavePermissionsFromSettings]),
  });

  function findNearby() {
    Keyboard.dismiss();
    lightImpact();
    onPressNearMeAction({
      onFinish: onDismiss,
      openExternalSettings,
      analyticsData: searchAnalyticsData,
    }).catch(nop);
  }

  if (hasPermission) {
    return (
      <ListItemButton style={style} onPress={findNearby}>
        <ListItemIcon>
          <LocateFixed color={theme.color("primary")} />
        </ListItemIcon>
        <ListItemText title={t("modals.placeSearchModal.findNearby")} titleNumberOfLines={2} />
      </ListItemButton>
    );
  }
  return (
    <ListItemButton style={style} onPress={findNearby}>
      <ListItemIcon>
        <LocateFixed color={theme.color("neutral-700")} />
      </ListItemIcon>
      <ListItemText
        title={t("modals.placeSearchModal.currentLocation")}
        titleNumberOfLines={2}
        text={t("modals.placeSearchModal.locationAccessNative")}
        textNumberOfLines={4}
      />
      <ListItemAction>
        {isChecking ? (
          <Spinner />
        ) : (
          <ListItemActionText style={tw`text-primary`}>
            {t("modals.placeSearchModal.turnOn")}
          </ListItemActionText>
        )}
      </ListItemAction>
    </ListItemButton>
  );
}
