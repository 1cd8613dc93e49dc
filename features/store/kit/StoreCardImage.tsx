import type { StyleProp, ViewStyle } from "react-native";

import { Skeleton } from "@tarvik/rn-components/Skeleton";
import { tw } from "@tarvik/theme/tw";

import { StorePicture, type StorePictureProps } from "../StorePicture";
import type { StoreCardSize } from "./StoreCardFrame";

interface StoreCardImageProps extends Pick<StorePictureProps, "uuid" | "type" | "storeId"> {
  size?: StoreCardSize;
  rounded?: boolean;
  style?: StyleProp<ViewStyle>;
}

function boxOf(size: StoreCardSize, rounded: boolean) {
  const corners = rounded ? (size === "xs" ? "rounded-t-xl" : "rounded-lg") : "";
  return tw`h-36 ${size === "xs" ? "w-full" : "w-36"} ${corners}`;
}

/** The picture of a store card. */
export function StoreCardImage({
  size = "xs",
  rounded = true,
  style,
  ...picture
}: StoreCardImageProps) {
  return (
    <StorePicture
      {...picture}
      height={288}
      style={[boxOf(size, rounded), style]}
      width={size === "xs" ? 690 : 288}
    />
  );
}

export function StoreCardImageSkeleton({ size = "xs" }: { size?: StoreCardSize }) {
  return <Skeleton style={boxOf(size, true)} />;
}
