import type { ReactNode } from "react";
import { type StyleProp, View, type ViewStyle } from "react-native";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Skeleton } from "@tarvik/rn-components/Skeleton";
import { Label2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

interface StoreCardFooterProps {
  priceComponent?: ReactNode;
  isLocker?: boolean;
  viewStyle?: StyleProp<ViewStyle>;
}

const row = "flex-row flex-wrap items-center justify-between gap-x-3";

/** The price, and a text that says what a press on the card does. */
export function StoreCardFooter({
  priceComponent,
  isLocker = false,
  viewStyle,
}: StoreCardFooterProps) {
  const { t } = useTranslation("rn-app");
  return (
    <View style={[tw`${row}`, viewStyle]}>
      {priceComponent}
      <Label2 style={tw`font-semibold text-primary`}>
        {isLocker
          ? t("cmp.cardStoreFooter.bookThisLocker")
          : t("cmp.cardStoreFooter.bookThisStore")}
      </Label2>
    </View>
  );
}

export function StoreCardFooterSkeleton({
  priceComponent,
  viewStyle,
}: Pick<StoreCardFooterProps, "priceComponent" | "viewStyle">) {
  return (
    <View style={[tw`${row}`, viewStyle]}>
      {priceComponent}
      <Skeleton style={tw`h-5 w-24`} />
    </View>
  );
}
