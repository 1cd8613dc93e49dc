import { Image as PlatformImage, type ImageProps as PlatformImageProps } from "expo-image";
import type { Ref } from "react";
import { Platform } from "react-native";

export type { ImageSource } from "expo-image";

export interface ImageProps extends PlatformImageProps {
  ref?: Ref<PlatformImage>;
}

export function Image(props: ImageProps) {
  if (Platform.OS !== "web") return <PlatformImage {...props} />;
  // Browsers read out the file's name of a picture without a text, even an empty one.
  return (
    <PlatformImage {...props} accessibilityLabel={props.accessibilityLabel ?? props.alt ?? ""} />
  );
}
