import { useEffect, useEffectEvent, useState } from "react";
import { Pressable, View } from "react-native";
import { SafeAreaView } from "react-native-safe-area-context";

import { useSubscribeNewsletterMutation, useUnsubscribeNewsletterMutation } from "@/api/hooks";
import { Config } from "@tarvik/config/config";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { useWhileFocused } from "@tarvik/navigation/useWhileFocused";
import { LoadFailed } from "@tarvik/rn-app/LoadFailed";
import { openLink } from "@tarvik/rn-app/openLink";
import { ScreenLoader } from "@tarvik/rn-app/ScreenLoader";
import { SOMETHING_WENT_WRONG } from "@tarvik/rn-app/somethingWentWrong";
import { Button } from "@tarvik/rn-components/Button";
import { ErrorIllustration } from "@tarvik/rn-components/illustrations/ErrorIllustration";
import { SuccessIllustration } from "@tarvik/rn-components/illustrations/SuccessIllustration";
import { Logo } from "@tarvik/rn-components/Logo";
import { Paragraph1, Title3 } from "@tarvik/rn-components/typography";
import { useToast } from "@tarvik/rn-components/useToast";
import { tw } from "@tarvik/theme/tw";
import { getEmailFromLink } from "@tarvik/utils/getEmailFromLink";

/** Opened by the link in a newsletter: unsubscribes its reader at once. */
export function NewsletterUnsubscribeScreen() {
  const { params } = useRouteParams();
  const email = getEmailFromLink(params.email);
  // People may have changed their mind and subscribed again here. A reload must not unsubscribe
  // them.
  const [isBack] = useState(Boolean(params.resubscribed));
  return (
    <SafeAreaView style={tw`flex-1 bg-white p-5`}>
      <Pressable
        accessibilityRole="link"
        hitSlop={12}
        onPress={() => openLink(Config.apps.marketing)}
        style={tw`self-start md:hidden`}
      >
        <Logo width={108} height={24} preserveAspectRatio="xMinYMid" />
      </Pressable>
      <View style={tw`flex-1 items-center justify-center`}>
        {isBack ? (
          <WelcomeBack />
        ) : email ? (
          <Unsubscription key={email} email={email} />
        ) : (
          <MissingAddress />
        )}
      </View>
    </SafeAreaView>
  );
}

function Unsubscription({ email }: { email: string }) {
  const { t } = useTranslation();
  const toast = useToast();
  const { setParams } = useMainNavigation();
  const noteReturn = useWhileFocused(() => setParams({ resubscribed: true }));
  const unsubscription = useUnsubscribeNewsletterMutation();
  const subscription = useSubscribeNewsletterMutation({
    onSuccess: noteReturn,
    onError: () => toast.error(t(SOMETHING_WENT_WRONG)),
  });

  const unsubscribe = useEffectEvent(() => unsubscription.mutate({ email }));
  useEffect(() => unsubscribe(), []);

  if (unsubscription.isError) {
    return <LoadFailed onRetry={() => unsubscription.mutate({ email })} />;
  }
  if (!unsubscription.isSuccess) return <ScreenLoader />;
  if (subscription.isSuccess) return <WelcomeBack />;
  return (
    <View accessibilityLiveRegion="polite" style={tw`w-full max-w-[400px] items-center`}>
      <SuccessIllustration width={204} height={204} />
      <Title3 level={1} style={tw`mt-6 text-center text-black`}>
        {t("screen.newsletterUnsubscribe.title")}
      </Title3>
      <Paragraph1 style={tw`mt-2 text-center text-neutral-800`}>
        {t("screen.newsletterUnsubscribe.subtitle")}
      </Paragraph1>
      <Button
        loading={subscription.isPending}
        onPress={() => subscription.mutate({ input: { email } })}
        viewStyle={tw`mt-8`}
      >
        {t("screen.newsletterUnsubscribe.cta")}
      </Button>
    </View>
  );
}

function WelcomeBack() {
  const { t } = useTranslation();
  return (
    <View style={tw`w-full max-w-[400px] items-center`}>
      <SuccessIllustration width={204} height={204} />
      <Title3 level={1} style={tw`mt-6 text-center text-black`}>
        {t("screen.newsletterUnsubscribe.welcomeBack")}
      </Title3>
    </View>
  );
}

function MissingAddress() {
  const { t } = useTranslation();
  const { reset } = useMainNavigation();
  return (
    <View style={tw`w-full max-w-[300px] items-center`}>
      <ErrorIllustration width={204} height={204} />
      <Paragraph1 style={tw`mt-6 text-center text-black`}>
        {t("screen.newsletterUnsubscribe.noEmail")}
      </Paragraph1>
      <Button onPress={() => reset({ routes: [{ name: AppRoute.Search }] })} viewStyle={tw`mt-8`}>
        {t("rn-app:screen.notFoundScreen.btn")}
      </Button>
    </View>
  );
}
