import { type StyleProp, View, type ViewStyle } from "react-native";

import type { ParsedStorageSpot } from "@/features/booking";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Separator } from "@tarvik/rn-components/Separator";
import { tw } from "@tarvik/theme/tw";

import { MoreStoresHeader } from "./MoreStoresHeader";
import { StoreList } from "./StoreList";
import { useMoreStores } from "./useMoreStores";

interface MoreStoresProps {
  store: ParsedStorageSpot;
  viewStyle?: StyleProp<ViewStyle>;
}

/** Other stores nearby. Shows nothing if there are none. */
export function MoreStores({ store, viewStyle }: MoreStoresProps) {
  const { t } = useTranslation();
  const { stores, hasStores, onPressStore, onPressViewAll } = useMoreStores({ store });
  if (!hasStores) return null;
  return (
    <View style={viewStyle}>
      <Separator />
      <MoreStoresHeader
        cta={t("cmp.moreStores.viewAll")}
        ctaOnPress={onPressViewAll}
        style={tw`pb-4 pt-5`}
        title={t("cmp.moreStores.moreNearbyLocations")}
      />
      {/* Let the row reach the edges of the page, where the cards scroll out of view. */}
      <View style={tw`-mx-5 lg:mx-0`}>
        <StoreList onPress={onPressStore} stores={stores} style={tw`px-5 pb-2 lg:px-0`} />
      </View>
    </View>
  );
}
