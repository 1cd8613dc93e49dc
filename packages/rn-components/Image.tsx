import { Image as PlatformImage, type ImageProps as PlatformImageProps } from "expo-image";
import type { Ref } from "react";
import { Platform } from "react-native";

export type { ImageSource } from "expo-image";

export interface ImageProps extends PlatformImageProps {
  ref?: Ref<PlatformImage>;
}

// Browsers read out the file's name of a picture that isn't marked as decoration.
const decoration = Platform.OS === "web" ? { alt: "" } : undefined;

export function Image(props: ImageProps) {
  return <PlatformImage {...decoration} {...props} />;
}
