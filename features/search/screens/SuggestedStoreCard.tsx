import { Pressable, ScrollView, View } from "react-native";
import X from "lucide-react-native/icons/x";

import type { ParsedStorageSpot } from "@/features/booking";
import { StoreRatingAndDistance, StorePicture, StorePrice, useStayOpening } from "@/features/store";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";
import { FAB } from "@tarvik/rn-components/FAB";
import { Label1 } from "@tarvik/rn-components/typography";
import { useControlLabels } from "@tarvik/rn-components/useControlLabels";
import { OpeningHoursTag } from "@tarvik/stores/OpeningHoursTag";
import { StoreTag } from "@tarvik/stores/StoreTag";
import { useStoreNickname } from "@tarvik/stores/storeNickname";
import { tw } from "@tarvik/theme/tw";

import { useStoreBadge } from "../list/useStoreBadge";
import { useSuggestion } from "./useSuggestion";

/** Suggests the store that suits people at the searched place best, while the list is lowered. */
export function SuggestedStoreCard({ store }: { store: ParsedStorageSpot }) {
  const { t } = useTranslation();
  const labels = useControlLabels();
  const name = useStoreNickname({ store });
  const opening = useStayOpening(store);
  const badge = useStoreBadge(store);
  const { onCardPress, onPressViewDetails, onDismiss } = useSuggestion(store);

  return (
    <View style={tw`w-full shrink rounded-xl bg-white shadow-lg`}>
      {/* Scrolls, because large text may need more room than a small phone has. */}
      <ScrollView style={tw`shrink grow-0`}>
        <Pressable
          accessibilityRole="button"
          onPress={onCardPress}
          style={({ pressed }) => tw`flex-row gap-3 p-3 pb-2 ${pressed ? "opacity-80" : ""}`}
          testID={`suggested-store-card-${store.nickname}`}
        >
          <StorePicture
            storeId={store.id}
            style={tw`w-20 rounded-lg`}
            type={store.type}
            uuid={store.thumbnail?.externalId}
          />
          <View style={tw`min-h-20 flex-1 gap-0.5`}>
            <Label1 numberOfLines={4} style={tw`mr-9 text-black`}>
              {name}
            </Label1>
            <StoreRatingAndDistance store={store} />
            <OpeningHoursTag {...opening} numberOfLines={1} />
            <StorePrice isLocker={store.isLocker} formattedPrice={store.formattedLowestPrice} />
            {badge && <StoreTag type={badge.key} viewStyle={tw`mt-1`} />}
          </View>
        </Pressable>
      </ScrollView>
      <Button onPress={onPressViewDetails} viewStyle={tw`mx-3 mb-3`}>
        {store.isLocker
          ? t("cmp.store.suggestedStoreCard.viewLocker")
          : t("cmp.store.suggestedStoreCard.viewStore")}
      </Button>
      <FAB
        accessibilityLabel={labels.close}
        onPress={onDismiss}
        shadow={false}
        viewStyle={tw`absolute right-2 top-2`}
      >
        <X />
      </FAB>
    </View>
  );
}
