import { tw } from "@tarvik/theme/tw";
import type { ReactNode } from "react";
import { View, type StyleProp, type TextStyle, type ViewStyle } from "react-native";

import { Image, type ImageProps } from "./Image";
import { Paragraph1, Title3 } from "./typography";

export interface GenericModalContentProps {
  title?: ReactNode;
  subtitle?: ReactNode;
  illustration?: ImageProps["source"];
  content?: ReactNode;
  overrideStyles?: {
    wrapper?: StyleProp<ViewStyle>;
    image?: ImageProps["style"];
    title?: StyleProp<TextStyle>;
    subtitle?: StyleProp<TextStyle>;
    content?: StyleProp<ViewStyle>;
  };
}

/** The standard content of a modal that informs about something. */
export function GenericModalContent({
  title,
  subtitle,
  illustration,
  content,
  overrideStyles = {},
}: GenericModalContentProps) {
  return (
    <View style={[tw`flex-1 items-center justify-center`, overrideStyles.wrapper]}>
      {illustration ? (
        <Image
          source={illustration}
          contentFit="contain"
          style={[tw`h-[120px] w-[120px] self-center` as ImageProps["style"], overrideStyles.image]}
        />
      ) : null}
      <Title3 style={[tw`mt-6 text-center text-black`, overrideStyles.title]}>{title}</Title3>
      <Paragraph1 style={[tw`mt-1.5 text-center text-neutral-800`, overrideStyles.subtitle]}>
        {subtitle}
      </Paragraph1>
      {content ? <View style={[tw`w-full pt-3`, overrideStyles.content]}>{content}</View> : null}
    </View>
  );
}
