import { ActivityIndicator, Pressable, ScrollView, View } from "react-native";
import Copy from "lucide-react-native/icons/copy";
import { SafeAreaView } from "react-native-safe-area-context";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { useKioskStore } from "@tarvik/kiosk/useKioskStore";
import { ActionList } from "@tarvik/rn-components/ActionList";
import { ErrorIllustration } from "@tarvik/rn-components/illustrations/ErrorIllustration";
import { State } from "@tarvik/rn-components/State";
import { Text } from "@tarvik/rn-components/Text";
import { theme } from "@tarvik/theme/theme";
import { tw } from "@tarvik/theme/tw";

import { KioskRestart } from "./KioskRestart";
import { type ErrorBoundaryProps, useErrorBoundary } from "./useErrorBoundary";
import { useSupportAwayText } from "./useSupportAwayText";

/** This is rendered outside all providers, so it can't use any of them. */
export function ErrorBoundaryContent(props: ErrorBoundaryProps) {
  return useKioskStore.useEnabled() ? <KioskRestart {...props} /> : <CrashScreen {...props} />;
}

function CrashScreen(props: ErrorBoundaryProps) {
  const { t } = useTranslation("rn-app");
  const awayText = useSupportAwayText();
  const { actions, isUpdating, isSupportAway, errorCode, copyErrorCode } = useErrorBoundary(props);

  return (
    <SafeAreaView style={tw`flex-1 bg-white`}>
      <ScrollView contentContainerStyle={tw`grow items-center justify-center px-5 py-8`}>
        <View style={tw`w-full max-w-[340px]`}>
          <State
            illustration={<ErrorIllustration width={176} height={176} />}
            style={tw`self-center`}
            text={t("cmp.errorBoundary.subTitle")}
            title={t("cmp.errorBoundary.title")}
          />
          <Pressable
            accessibilityHint={t("cmp.errorBoundary.copyCode")}
            accessibilityRole="button"
            onPress={copyErrorCode}
            style={tw`mt-6 mb-4 min-h-12 flex-row items-center justify-between rounded-lg bg-neutral-200 px-4`}
          >
            <Text style={tw`text-sm text-neutral-800`}>
              {t("cmp.errorBoundary.codeV2")} <Text style={tw`text-black`}>{errorCode}</Text>
            </Text>
            <Copy color={theme.color("neutral-800")} size={16} />
          </Pressable>
          {isUpdating ? (
            <ActivityIndicator color={theme.color("black")} size="large" style={tw`my-8`} />
          ) : (
            <ActionList actions={actions} />
          )}
          {isSupportAway && (
            <Text
              selectable
              accessibilityRole="alert"
              style={tw`mt-4 text-center text-sm text-red-700`}
            >
              {awayText}
            </Text>
          )}
        </View>
      </ScrollView>
    </SafeAreaView>
  );
}
