import { type ReactNode, useEffect, useState } from "react";
import { View } from "react-native";
import { Stack, useGlobalSearchParams, usePathname } from "expo-router";
import { StatusBar } from "expo-status-bar";

import { ANONYMOUS_ID_QUERY_PARAM } from "@tarvik/analytics/anonymousId";
import { Config } from "@tarvik/config/config";
import { Feature } from "@tarvik/config/keys";
import { CookiesConsent } from "@tarvik/consent/CookiesConsent";
import { useVariant } from "@tarvik/flags/useVariant";
import { IcuTranslatorProvider } from "@tarvik/i18n/icuTranslator";
import { useTarvikGlobalValues } from "@tarvik/i18n/globalValues";
import { useLocale, useTranslation } from "@tarvik/i18n/useTranslation";
import { useIntercomPushMessage } from "@tarvik/intercom/useIntercomPushMessage";
import { useKioskStore } from "@tarvik/kiosk/useKioskStore";
import { usePageTitle } from "@tarvik/navigation/pageTitle";
import { useScreenName } from "@tarvik/navigation/useScreenName";
import { AppLoading } from "@tarvik/rn-app/AppLoading";
import { ErrorBoundary } from "@tarvik/rn-app/ErrorBoundary";
import { FullScreenLoadingWithSuspense } from "@tarvik/rn-app/ScreenLoader";
import { useMinNativeVersionAlert } from "@tarvik/rn-app/useNativeUpdateAlert";
import { Head } from "@tarvik/rn-components/Head";
import { usePageFocus } from "@tarvik/rn-components/usePageFocus";
import { PersistencyKeys } from "@tarvik/storage/persistencyKeys";
import { tw } from "@tarvik/theme/tw";
import { tellNewWindow } from "@tarvik/utils/newWindow";

import { AfterFirstScreen } from "./AfterFirstScreen";
import { AppLoadingContext } from "./appLoading";
import { AppProvider } from "./AppProvider";
import { GestureRoot } from "./GestureRoot";
import { adoptAnonymousId } from "./links/adoptAnonymousId";
import { LastPage } from "./links/lastPage";
import { useLinksFromOutside } from "./links/openPage";
import { pageDescriptions, pageTitles } from "./pageTexts";
import { PhoneColumn } from "./PhoneColumn";
import { useLoadConsentedResources } from "./services/useLoadConsentedResources";
import { ScreenHeading } from "./ScreenHeading";
import { setUp } from "./setUp";
import { startUp } from "./startUp";
import { SupportMessenger } from "./SupportMessenger";
import { useRedirects } from "./useRedirects";

setUp();
// Start here, while React still prepares the first render. This runs only once, however often the
// root mounts.
let isStarted = false;
const start = startUp().then(() => {
  isStarted = true;
});

let hasWindow = false;

function useNewWindow() {
  useEffect(() => {
    if (hasWindow) tellNewWindow();
    hasWindow = true;
  }, []);
}

export function RootLayout() {
  useNewWindow();
  return (
    <>
      <SyncAnonymousIdQueryParam />
      <LastPage />
      <CustomerApp>
        <Routes />
      </CustomerApp>
    </>
  );
}

function Routes() {
  useRedirects();
  useLinksFromOutside();
  usePageFocus(usePathname());
  return (
    <View role="main" style={tw`flex-1`}>
      <ScreenHeading />
      <Stack screenOptions={{ headerShown: false, animation: "none" }} />
    </View>
  );
}

function SyncAnonymousIdQueryParam() {
  const id = useGlobalSearchParams()[ANONYMOUS_ID_QUERY_PARAM];
  useEffect(() => {
    void adoptAnonymousId(id);
  }, [id]);
  return null;
}

function CustomerApp({ children }: { children: ReactNode }) {
  useIntercomPushMessage();
  const loading = useStartUp();
  return (
    <FullScreenLoadingWithSuspense>
      <PhoneColumn />
      <StatusBar style="dark" />
      <GestureRoot style={tw`flex-1`}>
        <IcuTranslatorProvider>
          <FullScreenLoadingWithSuspense>
            <ErrorBoundary cleanupSkipKeys={[PersistencyKeys.KIOSK]}>
              <AppLoading loading={loading}>
                <AppLoadingContext value={{ loading }}>
                  <AppProvider>
                    <App>{children}</App>
                  </AppProvider>
                </AppLoadingContext>
              </AppLoading>
            </ErrorBoundary>
            <SupportMessenger />
          </FullScreenLoadingWithSuspense>
        </IcuTranslatorProvider>
      </GestureRoot>
    </FullScreenLoadingWithSuspense>
  );
}

/** True until the start-up steps have ended. */
function useStartUp() {
  const [loading, setLoading] = useState(!isStarted);
  useEffect(() => {
    void start.then(() => setLoading(false));
  }, []);
  return loading;
}

function App({ children }: { children: ReactNode }) {
  // A kiosk doesn't ask for consent to cookies: one guest can't decide for all the others.
  const isKiosk = useKioskStore.useEnabled();
  return (
    <>
      <AppUpdateAlert />
      <DocumentHead />
      {children}
      <AfterFirstScreen>
        <ConsentedResources />
      </AfterFirstScreen>
      {!isKiosk && (
        <AfterFirstScreen>
          <CookiesConsent config={Config.segment} />
        </AfterFirstScreen>
      )}
    </>
  );
}

function ConsentedResources() {
  useLoadConsentedResources();
  return null;
}

function AppUpdateAlert() {
  const { payload } = useVariant(Feature.MinAppVersion, "off");
  const { version } = (payload ?? {}) as { version?: string };
  useMinNativeVersionAlert(version);
  return null;
}

function DocumentHead() {
  const { t } = useTranslation();
  const { language } = useLocale();
  const { numLocations } = useTarvikGlobalValues();
  const name = useScreenName() ?? "Search";
  const titleKey = pageTitles[name];
  const ownTitle = usePageTitle();
  const title = ownTitle ?? (titleKey && t(titleKey));
  return (
    <Head
      androidAppId={Config.reviewPages.androidId}
      appName="Tarvik"
      description={
        ownTitle
          ? t("app.storeDescription", { name: ownTitle })
          : t(pageDescriptions[name] ?? "app.defaultDescriptionV4", { numLocations })
      }
      fbAppId={Config.socialNetworks.facebookAppId}
      imageURL={`${Config.apps.marketing}/static/thumbnail.png`}
      iosAppId={Config.reviewPages.appStoreId}
      language={language}
      title={title ? `${title} | Tarvik` : t("app.defaultTitle")}
      twitterAccount={Config.socialNetworks.twitterAccount}
    />
  );
}
