import ArrowLeft from "lucide-react-native/icons/arrow-left";
import { View } from "react-native";

import { FAB } from "@tarvik/rn-components/FAB";
import { Separator } from "@tarvik/rn-components/Separator";
import { Skeleton } from "@tarvik/rn-components/Skeleton";
import { useControlLabels } from "@tarvik/rn-components/useControlLabels";
import { tw } from "@tarvik/theme/tw";

/** The booking's page before its booking is there. */
export function ReservationSkeleton({ onBack }: { onBack: () => void }) {
  const labels = useControlLabels();
  return (
    <View aria-busy style={tw`w-full max-w-[512px] flex-1 self-center`}>
      <Skeleton style={tw`h-[200px] rounded-none px-5 pt-4`}>
        <FAB accessibilityLabel={labels.back} onPress={onBack} viewStyle={tw`self-start`}>
          <ArrowLeft />
        </FAB>
      </Skeleton>
      <View style={tw`gap-2 p-5`}>
        <Skeleton style={tw`h-7 w-3/4`} />
        <Skeleton style={tw`h-5 w-1/2`} />
      </View>
      <Separator />
      <View style={tw`flex-1 gap-9 p-5`}>
        <Skeleton style={tw`h-5 w-1/3`} />
        <Skeleton style={tw`h-5 w-2/3`} />
        <Skeleton style={tw`h-5 w-1/2`} />
      </View>
    </View>
  );
}
