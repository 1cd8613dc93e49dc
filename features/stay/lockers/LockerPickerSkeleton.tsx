import { View } from "react-native";

import { Skeleton } from "@tarvik/rn-components/Skeleton";
import { tw } from "@tarvik/theme/tw";

export const lockerCard = "overflow-hidden rounded-xl border border-neutral-200 bg-white";

export function LockerPickerSkeleton() {
  return (
    <View aria-busy style={tw`${lockerCard} gap-3 p-4`}>
      <View style={tw`flex-row items-center gap-3`}>
        <Skeleton style={tw`h-10 w-10`} />
        <Skeleton style={tw`h-4 w-24`} />
      </View>
      <Skeleton style={tw`h-4 w-full`} />
      <Skeleton style={tw`h-4 w-3/4`} />
      <Skeleton style={tw`h-4 w-1/2`} />
    </View>
  );
}
