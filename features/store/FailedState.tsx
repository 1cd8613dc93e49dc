import { View } from "react-native";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";
import { NoConnectionIllustration } from "@tarvik/rn-components/illustrations/NoConnectionIllustration";
import { State } from "@tarvik/rn-components/State";
import { tw } from "@tarvik/theme/tw";

/** Stands where something could not be loaded. */
export function FailedState({ onRetry }: { onRetry: () => void }) {
  const { t } = useTranslation();
  return (
    <View role="alert" style={tw`items-center gap-6 px-5 py-12`}>
      <State
        illustration={<NoConnectionIllustration />}
        title={t("cmp.appProvider.noConnectionToastMessage")}
        titleStyle={tw`text-xl leading-7`}
      />
      <Button variant="secondary" onPress={onRetry}>
        {t("cmp.failedOverlay.tryAgain")}
      </Button>
    </View>
  );
}
