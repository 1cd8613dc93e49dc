import type { StyleProp, TextStyle, ViewStyle } from "react-native";

import { Trans } from "@tarvik/i18n/Trans";
import { Skeleton } from "@tarvik/rn-components/Skeleton";
import { Text } from "@tarvik/rn-components/Text";
import { Paragraph2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

interface StorePriceProps {
  /** Empty if the price isn't known. */
  formattedPrice: string;
  isLocker: boolean;
  style?: StyleProp<TextStyle>;
}

/** "From £5.90 / day" */
export function StorePrice({ formattedPrice, isLocker, style }: StorePriceProps) {
  if (!formattedPrice) return null;
  return (
    <Paragraph2 numberOfLines={1} style={[tw`text-neutral-800`, style]}>
      <Trans
        components={{ bold: <Text style={tw`font-semibold text-black`} /> }}
        i18nKey={
          isLocker ? "cmp.store.storePrice.priceLockerV1" : "cmp.store.storePrice.priceStoreV1"
        }
        values={{ formattedPrice }}
      />
    </Paragraph2>
  );
}

export function StorePriceSkeleton({
  size = "xs",
  style,
}: {
  size?: "xs" | "sm";
  style?: StyleProp<ViewStyle>;
}) {
  return <Skeleton style={[tw`w-26 ${size === "xs" ? "h-3.5" : "h-4"}`, style]} />;
}
