import { View } from "react-native";

import { useStorageSpot } from "@/features/booking";
import { StayFields } from "@/features/stay";
import { Skeleton } from "@tarvik/rn-components/Skeleton";
import { Paragraph2, Title4 } from "@tarvik/rn-components/typography";
import { getAddress } from "@tarvik/stores/getAddress";
import { useStoreNickname } from "@tarvik/stores/storeNickname";
import { tw } from "@tarvik/theme/tw";

/** Where, what and when. */
export function StaySection() {
  const store = useStorageSpot();
  const name = useStoreNickname({ store, productSuffix: "LUGGAGE_STORAGE" });
  if (!store) return <StaySkeleton />;
  return (
    <View style={tw`gap-4 py-4`}>
      <View style={tw`gap-1`}>
        <Title4 level={1}>{name}</Title4>
        <Paragraph2 style={tw`text-neutral-800`}>{getAddress(store)}</Paragraph2>
      </View>
      <StayFields store={store} style={tw`rounded-xl border border-neutral-200`} />
    </View>
  );
}

export function StaySkeleton() {
  return (
    <View aria-busy style={tw`gap-4 py-4`}>
      <View style={tw`gap-2`}>
        <Skeleton style={tw`h-5 w-56`} />
        <Skeleton style={tw`h-4 w-72`} />
      </View>
      <Skeleton style={tw`h-12 rounded-xl`} />
    </View>
  );
}
