import { Image as PlatformImage, type ImageProps as PlatformImageProps } from "expo-image";
import type { Ref } from "react";
import { Platform } from "react-native";

export type { ImageSource } from "expo-image";

export interface ImageProps extends PlatformImageProps {
  ref?: Ref<PlatformImage>;
}

export function Image(props: ImageProps) {
  if (Platform.OS !== "web") return <PlatformImage {...props} />;
  // If a picture has no text, screen readers in browsers say its file name. An empty text prevents
  // that.
  return (
    <PlatformImage {...props} accessibilityLabel={props.accessibilityLabel ?? props.alt ?? ""} />
  );
}
