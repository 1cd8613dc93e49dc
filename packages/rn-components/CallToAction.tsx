import { tw } from "@tarvik/theme/tw";
import type { ReactNode } from "react";
import { View, type StyleProp, type TextStyle, type ViewStyle } from "react-native";

import { Paragraph1, Paragraph2 } from "./typography";

export interface CallToActionProps {
  message?: ReactNode;
  description?: ReactNode;
  action?: ReactNode;
  icon?: ReactNode;
  viewStyle?: StyleProp<ViewStyle>;
  messageStyle?: StyleProp<TextStyle>;
  descriptionStyle?: StyleProp<TextStyle>;
}

export function CallToAction({
  message,
  description,
  action,
  icon,
  viewStyle,
  messageStyle,
  descriptionStyle,
}: CallToActionProps) {
  return (
    <View style={[tw`w-full rounded-lg bg-white shadow-md`, viewStyle]}>
      <View style={tw`flex-row justify-start p-4 px-5`}>
        <View style={tw`pt-1`}>{icon}</View>
        <View style={tw`ml-3 w-full shrink flex-row flex-wrap justify-between`}>
          <View style={tw`grow basis-[70%] pr-6 md:grow-0`}>
            {message ? (
              <Paragraph1 style={[tw`mb-1 font-bold`, messageStyle]}>{message}</Paragraph1>
            ) : null}
            {description ? (
              <Paragraph2 style={[tw`text-neutral-800`, descriptionStyle]}>
                {description}
              </Paragraph2>
            ) : null}
          </View>
          {action}
        </View>
      </View>
    </View>
  );
}
