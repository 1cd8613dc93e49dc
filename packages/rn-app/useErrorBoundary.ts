import { createElement, useCallback, useEffect, useEffectEvent, useState } from "react";
import * as Clipboard from "expo-clipboard";
import * as Haptics from "expo-haptics";
import * as SplashScreen from "expo-splash-screen";
import type { LucideIcon } from "lucide-react-native";
import House from "lucide-react-native/icons/house";
import MessageCircle from "lucide-react-native/icons/message-circle";
import RotateCw from "lucide-react-native/icons/rotate-cw";

import { Analytics } from "@tarvik/analytics/analytics";
import { ErrorEvents } from "@tarvik/analytics/events";
import { Datadog } from "@tarvik/datadog/datadog";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Intercom } from "@tarvik/intercom/intercom";
import { hasSupport } from "@tarvik/intercom/support";
import { Persistency } from "@tarvik/storage/persistency";
import { theme } from "@tarvik/theme/theme";
import { notFalsy } from "@tarvik/utils/notFalsy";
import { withTimeout } from "@tarvik/utils/withTimeout";

import { createErrorCode } from "./errorCode";
import { prepareRestart, restartAtHome } from "./restart";
import { Updates } from "./updates";
import { useNativeUpdateAlert } from "./useNativeUpdateAlert";

export interface ErrorBoundaryProps {
  error: unknown;
  resetError: () => void;
  cleanupSkipKeys?: string[];
}

const icon = (Icon: LucideIcon) => createElement(Icon, { color: theme.color("black"), size: 20 });

/** In milliseconds. After this, the buttons show even if the app is still looking for an update. */
const UPDATE_CHECK_LIMIT = 10_000;

export function useErrorBoundary({ error, resetError, cleanupSkipKeys = [] }: ErrorBoundaryProps) {
  const { t } = useTranslation("rn-app");
  const { displayUpdateAlert } = useNativeUpdateAlert();
  const [errorCode] = useState(() => createErrorCode());
  const [restart] = useState(() => prepareRestart(error));
  const [isUpdating, setIsUpdating] = useState(true);
  const [isSupportAway, setIsSupportAway] = useState(false);

  const forceUpdate = useEffectEvent(async () => {
    const trackUpdate = (type: "NATIVE" | "OTA") =>
      Analytics.track(ErrorEvents.ErrorBoundaryForceAppUpdate, {
        transaction_id: errorCode,
        app_update_type: type,
      });
    const nativeUpdate = await Updates.needNativeUpdate();
    if (nativeUpdate.isNeeded) {
      trackUpdate("NATIVE");
      displayUpdateAlert({ nativeUpdate, cancelable: false });
    } else if ((await Updates.needOTAUpdate()).isNeeded) {
      trackUpdate("OTA");
      await Updates.forceOTAUpdate();
    }
  });

  // If the first render has failed, nothing else hides the splash screen.
  useEffect(() => {
    SplashScreen.hideAsync().catch(() => {});
  }, []);

  useEffect(() => {
    Datadog.addError(error, { errorBoundary: { errorCode } });
    Analytics.track(ErrorEvents.ErrorBoundary, { transaction_id: errorCode });

    let isShown = true;
    withTimeout({ asyncFn: () => forceUpdate(), ms: UPDATE_CHECK_LIMIT, label: "update check" })()
      .catch((failure) => Datadog.addError(failure))
      .finally(() => {
        if (isShown) setIsUpdating(false);
      });
    return () => {
      isShown = false;
    };
  }, [error, errorCode]);

  const copyErrorCode = useCallback(async () => {
    await Clipboard.setStringAsync(errorCode);
    void Haptics.impactAsync(Haptics.ImpactFeedbackStyle.Light);
  }, [errorCode]);

  const backToHome = async () => {
    try {
      await Persistency.cleanUp(cleanupSkipKeys);
    } catch (failure) {
      Datadog.addError(failure);
    }
    await restartAtHome();
  };

  const actions = [
    {
      label: t("cmp.errorBoundary.tryAgain"),
      icon: icon(RotateCw),
      onPress: () => {
        if (!restart()) resetError();
      },
    },
    hasSupport() && {
      label: t("cmp.errorBoundary.reachSupport"),
      icon: icon(MessageCircle),
      onPress: () => {
        setIsSupportAway(false);
        Intercom.presentMessageComposer(`Error code: ${errorCode}`).catch((failure) => {
          void Datadog.addError(failure);
          setIsSupportAway(true);
        });
      },
    },
    {
      label: t("cmp.errorBoundary.backToHome"),
      icon: icon(House),
      onPress: () => void backToHome(),
    },
  ].filter(notFalsy);

  return { actions, isUpdating, isSupportAway, errorCode, copyErrorCode };
}
