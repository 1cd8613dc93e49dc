/*
 * Shows staff the state of the tablet and its card reader, and lets them disable the kiosk or
 * force an update. The screen itself reads the kiosk's store, while `ClockStatus` and
 * `ReaderStatus` each subscribe to their own source, so a change in the clock's lag or in the
 * update's progress redraws just that part. The footer's button leads back to the start screen.
 */
import { ScrollView } from "react-native";
import { StatusBar } from "expo-status-bar";

import { Analytics } from "@tarvik/analytics/analytics";
import { KioskEvents } from "@tarvik/analytics/interactionEvents";
import { getCurrentLocale } from "@tarvik/i18n/appTranslator";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { useClockLag } from "@tarvik/clock/backEndTime";
import { useKioskStore } from "@tarvik/kiosk/useKioskStore";
import { Updates } from "@tarvik/rn-app/updates";
import { Button } from "@tarvik/rn-components/Button";
import { Logo } from "@tarvik/rn-components/Logo";
import { Paragraph1, Title4 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { Layout } from "../frame/Layout";
import { Title } from "../frame/Title";
import { KioskScreen, type KioskScreenProps } from "../kioskScreens";
import { usePaymentTerminal } from "../reader/PaymentTerminalProvider";

const yesOrNo = (value: boolean) => (value ? "Yes" : "No");

/** Settings for the store's staff and for support. */
export function KioskSettingsScreen({ setScreen }: KioskScreenProps) {
  const { t } = useTranslation();
  const { enabled, storeId, disable } = useKioskStore();
  return (
    <Layout
      setScreen={setScreen}
      headerProps={{ variant: "hidden" }}
      footerProps={{
        ctaVariant: "continue",
        onPressContinue: () => setScreen(KioskScreen.StartScreen),
        screen: KioskScreen.SettingsScreen,
      }}
    >
      <StatusBar style="dark" />
      <ScrollView contentContainerStyle={tw`items-center gap-4`}>
        <Logo width={240} height={64} />
        <Title>{t("kiosk.settings.header")}</Title>
        <Paragraph1>
          {`Hello world! Locale: ${getCurrentLocale()?.locale}. Kiosk enabled: ${yesOrNo(enabled)}`}
        </Paragraph1>
        <Paragraph1>{`storeId: ${storeId ?? ""}`}</Paragraph1>
        <Button color="red" variant="secondary" onPress={disable}>
          {t("kiosk.settings.disable")}
        </Button>
        <Button variant="secondary" onPress={() => void forceReload()}>
          {t("kiosk.settings.forceReload")}
        </Button>
        <ClockStatus />
        <ReaderStatus />
      </ScrollView>
    </Layout>
  );
}

/**
 * Tracks the press before the update begins, so that it is recorded even if the update fails. The
 * button doesn't wait for the promise, so a failure is caught here and tracked, or it would become
 * an unhandled rejection.
 */
async function forceReload() {
  Analytics.track(KioskEvents.KioskForceReloadPressed, { screen: "KioskSettingsScreen" });
  try {
    await Updates.forceOTAUpdate();
  } catch (error) {
    // Anything can be thrown in JavaScript, so a value that isn't an `Error` is turned into text.
    const errorMessage = error instanceof Error ? error.message : String(error);
    Analytics.track(KioskEvents.KioskForceReloadError, { errorMessage });
  }
}

function ClockStatus() {
  // The lag is in milliseconds and positive when the tablet is behind. 90,000 rounds to 2 minutes
  // behind, -180,000 gives 3 minutes ahead, and 20,000 rounds to 0, which shows nothing.
  const minutes = Math.round(useClockLag.useLag() / 60_000);
  if (minutes === 0) return null;
  const direction = minutes > 0 ? "behind" : "ahead";
  return (
    <Paragraph1 style={tw`text-red-700`}>
      {`This tablet's clock is ${Math.abs(minutes)} minutes ${direction}: please set it. Until then Tarvik's own time counts.`}
    </Paragraph1>
  );
}

/**
 * Lists what the payment terminal reports, for reading out to support. The texts are plain English
 * and aren't translated.
 */
function ReaderStatus() {
  const { connectedReader, isInitialized, isReaderReady, updateProgress, error } =
    usePaymentTerminal();
  const ownSerialNumber = useKioskStore.useReaderSerialNumber();
  // A condition that doesn't hold leaves a falsy entry, which is skipped below. The progress is
  // compared with `undefined` because 0 is a real value: it shows "0 %", and 0.426 shows "43 %".
  const lines = [
    `Connected: ${connectedReader ? JSON.stringify(connectedReader) : "No"}`,
    !connectedReader &&
      ownSerialNumber &&
      `Waiting for reader ${ownSerialNumber}. To use another one, press "Disable" and set this tablet up again.`,
    `Initialized: ${yesOrNo(isInitialized)}`,
    `Reader Ready: ${yesOrNo(isReaderReady)}`,
    updateProgress !== undefined && `Updating itself: ${Math.round(updateProgress * 100)} %`,
    `Error: ${error ?? ""}`,
  ];
  // Each line is its own React key, so no two may be the same. Their different labels see to that.
  return (
    <>
      <Title4 style={tw`mt-4`}>Stripe Reader</Title4>
      {lines.map((line) => line && <Paragraph1 key={line}>{line}</Paragraph1>)}
    </>
  );
}
