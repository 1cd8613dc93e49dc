import { type StyleProp, View, type ViewStyle } from "react-native";
import Share2 from "lucide-react-native/icons/share-2";

import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { getStoreLink } from "@tarvik/deep-links/getStoreLink";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { useShare } from "@tarvik/rn-app/useShare";
import { FAB } from "@tarvik/rn-components/FAB";

interface ShareStoreProps {
  storeId: string;
  storeName: string;
  shadow?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** Shares a link to the store. */
export function ShareStore({ storeId, storeName, shadow, style }: ShareStoreProps) {
  const { t } = useTranslation();
  const share = useShare({
    title: storeName,
    message: t("cmp.shareStore.messageToBeSharedV3", { storeName }),
    link: getStoreLink(storeId),
    eventName: InteractionEvents.StoreShared,
    eventProps: { storeId },
  });
  return (
    <View style={style}>
      <FAB
        accessibilityLabel={t("cmp.shareStore.share")}
        onPress={() => void share()}
        shadow={shadow}
      >
        <Share2 />
      </FAB>
    </View>
  );
}
