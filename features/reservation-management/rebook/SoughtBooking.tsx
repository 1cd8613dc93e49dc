import { SafeAreaView } from "react-native-safe-area-context";

import { LoadFailed } from "@tarvik/rn-app/LoadFailed";
import { ScreenLoader } from "@tarvik/rn-app/ScreenLoader";
import { ScreenHeader } from "@tarvik/rn-components/ScreenHeader";
import { tw } from "@tarvik/theme/tw";

import { useSoughtBookings } from "./useMovedBooking";

/** In place of a booking that was moved, until its new place is known. */
export function SoughtBooking({ onGoBack }: { onGoBack: () => void }) {
  const { hasFailed, lookAgain } = useSoughtBookings();
  if (!hasFailed) return <ScreenLoader />;
  return (
    <SafeAreaView style={tw`w-full flex-1 bg-white`}>
      <ScreenHeader
        size="xs"
        innerViewStyle={tw`max-w-[512px]`}
        onGoBack={onGoBack}
        viewStyle={tw`border-b-0`}
      />
      <LoadFailed onRetry={lookAgain} style={tw`grow justify-center`} />
    </SafeAreaView>
  );
}
