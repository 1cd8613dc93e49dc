import type { StyleProp, ViewStyle } from "react-native";
import { View } from "react-native";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";
import { NoConnectionIllustration } from "@tarvik/rn-components/illustrations/NoConnectionIllustration";
import { Paragraph1 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import { SOMETHING_WENT_WRONG } from "./somethingWentWrong";

interface Props {
  /** What the app knows of the failure. */
  text?: string;
  onRetry: () => unknown;
  isRetrying?: boolean;
  style?: StyleProp<ViewStyle>;
}

/**
 * Shown instead of data that couldn't be loaded. An empty page would look as if the customer had
 * none.
 */
export function LoadFailed({ text, onRetry, isRetrying = false, style }: Props) {
  const { t } = useTranslation("rn-app");
  return (
    <View
      accessibilityLiveRegion="polite"
      style={[tw`w-full max-w-[320px] items-center self-center py-6`, style]}
    >
      <NoConnectionIllustration width={120} height={120} />
      <Paragraph1 style={tw`mt-4 text-center text-black`}>
        {text ?? t(SOMETHING_WENT_WRONG)}
      </Paragraph1>
      <Button
        variant="secondary"
        loading={isRetrying}
        onPress={() => onRetry()}
        viewStyle={tw`mt-4`}
      >
        {t("cmp.errorBoundary.tryAgain")}
      </Button>
    </View>
  );
}
