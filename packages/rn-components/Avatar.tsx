import { tw } from "@tarvik/theme/tw";
import { stringToAvatar } from "@tarvik/utils/stringToAvatar";
import { View, type StyleProp, type TextStyle, type ViewStyle } from "react-native";

import { Image, type ImageProps } from "./Image";
import { Text } from "./Text";

export interface AvatarProps {
  name: string;
  image?: ImageProps["source"];
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/** A person's picture, or the first letter of their name. */
export function Avatar({ name, image, style, textStyle }: AvatarProps) {
  const { color, backgroundColor, label } = stringToAvatar(name);
  const circle = tw`h-9 w-9 items-center justify-center rounded-full`;
  if (image) return <Image source={image} style={[circle, style] as ImageProps["style"]} />;
  return (
    <View aria-hidden style={[circle, { backgroundColor }, style]}>
      <Text style={[tw`text-center text-xl font-normal`, { color }, textStyle]}>{label}</Text>
    </View>
  );
}
