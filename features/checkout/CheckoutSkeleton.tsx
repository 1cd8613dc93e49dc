import { View } from "react-native";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Separator } from "@tarvik/rn-components/Separator";
import { Skeleton } from "@tarvik/rn-components/Skeleton";
import { Title5 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { PriceSkeleton } from "./PriceDetails";

/** Stands in for the store's name and hours while they load. */
export function StoreInfoSkeleton() {
  return (
    <View aria-busy style={tw`h-[81px] gap-2.5 pt-4.5`}>
      <Skeleton style={tw`h-5 w-56`} />
      <Skeleton style={tw`h-3.5 w-40`} />
    </View>
  );
}

export function BasketSkeleton() {
  return (
    <View aria-busy>
      {["w-16", "w-44"].map((width) => (
        <View key={width} style={tw`h-14 justify-center border-b border-neutral-200`}>
          <Skeleton style={tw`h-4 ${width}`} />
        </View>
      ))}
    </View>
  );
}

export function PriceDetailsSkeleton() {
  const { t } = useTranslation();
  return (
    <View aria-busy>
      <Title5 level={2}>{t("screens.checkout.priceDetails")}</Title5>
      <View style={tw`h-14 justify-center`}>
        <Skeleton style={tw`h-4 w-36`} />
      </View>
      <Separator />
      <PriceSkeleton />
    </View>
  );
}
