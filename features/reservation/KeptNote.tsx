import { View } from "react-native";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AlertBanner } from "@tarvik/rn-components/AlertBanner";
import { tw } from "@tarvik/theme/tw";
import { DateTime } from "@tarvik/utils/dateTime";
import { useIsOverdue } from "@tarvik/utils/useIsOverdue";

/**
 * Wait before showing the note. On most networks, the new answer is there sooner, and the note
 * would only flash.
 */
const DELAY_MS = 1000;

/** Says how old a booking is that comes only from the device's storage. */
export function KeptNote({ at }: { at: number | undefined }) {
  const { t } = useTranslation();
  const isLate = useIsOverdue(true, DELAY_MS);
  if (!at || !isLate) return null;
  const time = DateTime.fromMillis(at).toLocaleStringGlobal(DateTime.DATETIME_MED);
  return (
    <View accessibilityLiveRegion="polite" style={tw`w-full bg-neutral-100`}>
      <AlertBanner
        message={t("screen.confirmation.lastUpdated", { time })}
        viewStyle={tw`w-full max-w-[512px] self-center px-5`}
      />
    </View>
  );
}
