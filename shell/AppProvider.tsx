import { type ReactNode, useMemo } from "react";
import { useSafeAreaInsets } from "react-native-safe-area-context";

import { AuthProvider } from "@/features/accounts/AuthProvider";
import { MapsAppChoice } from "@/features/reservation-page/gettingThere/MapsAppChoice";
import { UserProvider, useUser } from "@/features/customer/UserProvider";
import { PaymentPreferencesProvider } from "@/features/payments/PaymentPreferencesProvider";
import { PlaceSearchProvider } from "@/features/places/PlaceSearchProvider";
import { FollowUpChanges } from "@/features/reservation-management";
import { ImpersonateBanner } from "@tarvik/auth/ImpersonateBanner";
import { Config } from "@tarvik/config/config";
import { EnvVars } from "@tarvik/config/envVars";
import { Feature } from "@tarvik/config/keys";
import { CommonFeatureFlag } from "@tarvik/flags/commonFeatureFlag";
import { ConfigCatProvider } from "@tarvik/flags/ConfigCatProvider";
import { FeatureFlagsProvider } from "@tarvik/flags/FeatureFlagsProvider";
import { useFeatureFlag } from "@tarvik/flags/useFeatureFlag";
import { useSearchCountry } from "@tarvik/flags/useSearchCountry";
import { useIsFeatureEnabled } from "@tarvik/flags/useIsFeatureEnabled";
import { useVariant } from "@tarvik/flags/useVariant";
import { useLocale, useTranslation } from "@tarvik/i18n/useTranslation";
import { useKioskStore } from "@tarvik/kiosk/useKioskStore";
import { PusherProvider } from "@tarvik/pusher/PusherProvider";
import { QueryCacheProvider } from "@tarvik/query-cache/QueryCacheProvider";
import { PreviewBanner } from "@tarvik/rn-app/PreviewBanner";
import { FullScreenLoadingWithSuspense } from "@tarvik/rn-app/ScreenLoader";
import { NoConnectionToast } from "@tarvik/rn-components/NoConnectionToast";
import { ToastProvider } from "@tarvik/rn-components/ToastProvider";
import { useFootRoom } from "@tarvik/rn-components/useFootRoom";

import { AfterFirstScreen } from "./AfterFirstScreen";
import { UserDataAnalytics } from "./UserDataAnalytics";

/**
 * The "no connection" message stays for as long as the network is away, so it must not cover the
 * tabs or the fields in which people type.
 */
const ABOVE_TABS = 76;

/**
 * The providers that all screens use. Each of them may use those around it, so their order matters.
 */
export function AppProvider({ children }: { children: ReactNode }) {
  const { language } = useLocale();
  const { top } = useSafeAreaInsets();

  return (
    <>
      {Config.id === "PREVIEW" && (
        <PreviewBanner
          prNumber={EnvVars.PR_NUMBER}
          url={[Config.prLinks, EnvVars.PR_NUMBER].filter(Boolean).join("/")}
        />
      )}
      <ToastProvider offset={top + 20}>
        <QueryCacheProvider>
          <ConfigCatProvider config={Config.configCat}>
            <FullScreenLoadingWithSuspense>
              <PlaceSearchProvider googleMapApiKey={Config.googleMaps.key} language={language} />
              <PaymentPreferencesProvider>
                <AuthProvider>
                  <ImpersonateBanner />
                  <UserProvider>
                    <PusherProviderWrapper>
                      <FeatureFlagsManager />
                      <FullScreenLoadingWithSuspense>{children}</FullScreenLoadingWithSuspense>
                      <AfterFirstScreen>
                        <UserDataAnalytics />
                        <MonitorFeatureFlags />
                        <FollowUpChanges />
                        <MapsAppChoice />
                      </AfterFirstScreen>
                    </PusherProviderWrapper>
                  </UserProvider>
                </AuthProvider>
              </PaymentPreferencesProvider>
            </FullScreenLoadingWithSuspense>
          </ConfigCatProvider>
        </QueryCacheProvider>
      </ToastProvider>
      <NoConnection />
    </>
  );
}

function NoConnection() {
  const { t } = useTranslation();
  const { top, bottom } = useSafeAreaInsets();
  const offset = Math.max(bottom + ABOVE_TABS, useFootRoom.useHeight());
  // A kiosk has large buttons at the bottom, so the message goes to the top there.
  const isKiosk = useKioskStore.useEnabled();
  return (
    <ToastProvider offset={isKiosk ? top : offset} placement={isKiosk ? "top" : "bottom"}>
      <NoConnectionToast message={t("cmp.appProvider.noConnectionToastMessage")} />
    </ToastProvider>
  );
}

function PusherProviderWrapper({ children }: { children: ReactNode }) {
  const isEnabled = useIsFeatureEnabled(Feature.Pusher);
  return (
    <PusherProvider {...Config.pusher} isEnabled={isEnabled}>
      {children}
    </PusherProvider>
  );
}

function FeatureFlagsManager() {
  const id = useUser().user.id ?? undefined;
  const searchCountry = useSearchCountry.useCountry();
  const user = useMemo(() => ({ id, targetingAttributes: { searchCountry } }), [id, searchCountry]);
  return <FeatureFlagsProvider config={Config.featureFlags} user={user} />;
}

/**
 * Reads flags whose values never change. So whatever else the flag services record for them is a
 * fault.
 */
function MonitorFeatureFlags() {
  useFeatureFlag(CommonFeatureFlag.MonitoringDumbFeatureFlag);
  useVariant(CommonFeatureFlag.MonitoringDumbFeatureFlag, "false");
  useVariant("test-remote-experiment", "control");
  useVariant("test-remote-feature-flag", "off");
  return null;
}
