import { SafeAreaView } from "react-native-safe-area-context";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { LoadFailed } from "@tarvik/rn-app/LoadFailed";
import { ScreenLoader } from "@tarvik/rn-app/ScreenLoader";
import { ScreenHeader } from "@tarvik/rn-components/ScreenHeader";
import { useBackPress } from "@tarvik/rn-components/useBackPress";
import { tw } from "@tarvik/theme/tw";

import { useSoughtBookings } from "./useMovedBooking";

/** Shown for a booking that was moved, until the app knows its new id. */
export function SoughtBooking({ onGoBack }: { onGoBack: () => void }) {
  const { t } = useTranslation();
  const { hasFailed, retry } = useSoughtBookings();
  // The loader has no button that would do this.
  useBackPress(onGoBack);
  if (!hasFailed) return <ScreenLoader />;
  return (
    <SafeAreaView style={tw`w-full flex-1 bg-white`}>
      <ScreenHeader
        size="xs"
        innerViewStyle={tw`max-w-[512px]`}
        onGoBack={onGoBack}
        viewStyle={tw`border-b-0`}
      />
      <LoadFailed
        text={t("bookingConfirmation.perhapsSought")}
        onRetry={retry}
        style={tw`grow justify-center`}
      />
    </SafeAreaView>
  );
}
