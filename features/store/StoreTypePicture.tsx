import { createElement } from "react";
import { StyleSheet, View } from "react-native";

import { Image } from "@tarvik/rn-components/Image";
import { resolveStoreTypeIcon } from "@tarvik/stores/storeTypeIcons";
import { resolveStoreTypeImage } from "@tarvik/stores/storeTypeImages";
import { theme } from "@tarvik/theme/theme";
import { tw } from "@tarvik/theme/tw";

interface StoreTypePictureProps {
  type?: string | null;
  /** Adds an icon. If all stores show drawings, people need it to tell them apart. */
  withIcon?: boolean;
}

/** A drawing of a shop. It is tinted, so that nobody takes it for a picture of this store. */
export function StoreTypePicture({ type, withIcon = false }: StoreTypePictureProps) {
  return (
    <>
      <Image
        contentFit="cover"
        source={resolveStoreTypeImage(type)}
        style={StyleSheet.absoluteFill}
        testID="StoreCardImage_image"
      />
      <View style={[StyleSheet.absoluteFill, tw`bg-primary`, { opacity: withIcon ? 0.5 : 0.3 }]} />
      {withIcon && (
        <View
          style={[StyleSheet.absoluteFill, tw`items-center justify-center`]}
          testID="StoreCardImage_storeTypeIcon"
        >
          {createElement(resolveStoreTypeIcon(type), { color: theme.color("white"), size: 44 })}
        </View>
      )}
    </>
  );
}
