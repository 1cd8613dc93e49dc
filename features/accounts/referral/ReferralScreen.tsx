import { useEffect, useState } from "react";
import { ScrollView, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";

import { useReferralStatus } from "@/features/customer";
import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { LoadFailed } from "@tarvik/rn-app/LoadFailed";
import { Button } from "@tarvik/rn-components/Button";
import { ReferralIllustration } from "@tarvik/rn-components/illustrations/ReferralIllustration";
import { Loader } from "@tarvik/rn-components/Loader";
import { ScreenHeader } from "@tarvik/rn-components/ScreenHeader";
import { Paragraph1, Title1 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import { useIsCompact } from "@tarvik/theme/useIsCompact";

import { useGoBackToSettings } from "../useGoBackToSettings";
import { ReferralEarningsModal } from "./ReferralEarningsModal";
import { Share } from "./Share";

function useReferralScreen() {
  const { t } = useTranslation();
  return {
    title: t("screen.referralScreen.give5get5V2"),
    subtitle: t("screen.referralScreen.descriptionV3"),
    goBack: useGoBackToSettings(),
  };
}

export function ReferralScreen() {
  return useIsCompact() ? <CompactScreen /> : <WideScreen />;
}

function CompactScreen() {
  const { title, subtitle, goBack } = useReferralScreen();
  const { top, bottom } = useSafeAreaInsets();
  return (
    <ScrollView
      style={tw`flex-1 bg-white`}
      contentContainerStyle={[tw`grow`, { paddingTop: top, paddingBottom: bottom }]}
    >
      <View style={tw`w-full max-w-[512px] grow self-center`}>
        <View style={tw`h-[374px] items-center justify-end bg-primary-100`}>
          <ReferralIllustration width={300} height={300} />
          <ScreenHeader
            size="xs"
            onGoBack={goBack}
            viewStyle={tw`absolute inset-x-0 top-0 border-b-0`}
          />
        </View>
        <View style={tw`grow p-5`}>
          <Title1 style={tw`max-w-[300px] self-center text-center text-black`}>{title}</Title1>
          <Paragraph1 style={tw`mt-2 max-w-[300px] self-center text-center text-neutral-800`}>
            {subtitle}
          </Paragraph1>
          <View style={tw`min-h-6 grow`} />
          <StatusBlock />
        </View>
      </View>
    </ScrollView>
  );
}

function WideScreen() {
  const { t } = useTranslation();
  const { title, subtitle, goBack } = useReferralScreen();
  return (
    <View style={tw`flex-1 bg-white`}>
      <ScreenHeader
        onGoBack={goBack}
        title={title}
        text={subtitle}
        breadcrumbStep={[
          { name: t("screen.referralScreen.search") },
          { name: t("screen.referralScreen.menu") },
          { name: title, active: true },
        ]}
        innerViewStyle={tw`max-w-[512px]`}
      />
      <ScrollView>
        <View style={tw`w-full max-w-[512px] self-center p-5`}>
          <StatusBlock />
        </View>
      </ScrollView>
    </View>
  );
}

function StatusBlock() {
  const { t } = useTranslation();
  const navigation = useMainNavigation();
  const { status, code, isFailed, retry } = useReferralStatus();

  useEffect(() => {
    if (status === "loading" || isFailed) return;
    Analytics.track(InteractionEvents.ReferralPageStatus, { referralProgramStatus: status });
  }, [status, isFailed]);

  if (isFailed) return <LoadFailed onRetry={retry} />;
  switch (status) {
    case "loading":
      return <Loader viewStyle={tw`py-6`} />;
    case "unauthenticated":
      return (
        <Button onPress={() => navigation.navigate(AppRoute.Login)}>
          {t("screen.referralScreen.logIn")}
        </Button>
      );
    case "inactive":
      return (
        <View>
          <Paragraph1 style={tw`mb-4 max-w-[300px] self-center text-center text-black`}>
            {t("screen.referralScreen.bookInstructions")}
          </Paragraph1>
          <Button onPress={() => navigation.navigate(AppRoute.Search)}>
            {t("screen.referralScreen.book")}
          </Button>
        </View>
      );
    case "active":
      return (
        <View>
          <Share code={code} />
          <EarningsButton />
        </View>
      );
  }
}

function EarningsButton() {
  const { t } = useTranslation();
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <Button variant="ghost" onPress={() => setIsOpen(true)} viewStyle={tw`mt-2`}>
        {t("screen.referralScreen.checkEarnings")}
      </Button>
      <ReferralEarningsModal visible={isOpen} onDismiss={() => setIsOpen(false)} />
    </>
  );
}
