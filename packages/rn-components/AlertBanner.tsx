import { tw } from "@tarvik/theme/tw";
import type { ComponentType, ReactNode } from "react";
import {
  View,
  type PressableProps,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from "react-native";

import { Announcement } from "./Announcement";
import { withForcedIconLook } from "./iconElement";
import { Paragraph } from "./typography";

export const AlertBannerType = {
  REGULAR: "REGULAR",
  MEDIUM: "MEDIUM",
  WARNING: "WARNING",
  ALERT: "ALERT",
  SUCCESS: "SUCCESS",
  INFO: "INFO",
} as const;
export type AlertBannerTypeName = keyof typeof AlertBannerType;

export interface AlertBannerProps extends Omit<PressableProps, "style" | "children"> {
  message?: ReactNode;
  type?: AlertBannerTypeName;
  leftIcon?: ReactNode;
  rightIcon?: ReactNode;
  numberOfLines?: number;
  viewStyle?: StyleProp<ViewStyle>;
  messageStyle?: StyleProp<TextStyle>;
  /** The component around the content. With a `Pressable`, the banner can be pressed. */
  as?: ComponentType<any>;
}

const types: Record<AlertBannerTypeName, [background: string, icon: string]> = {
  REGULAR: ["bg-neutral-100", "text-black"],
  MEDIUM: ["bg-neutral-100", "text-black"],
  WARNING: ["bg-yellow-200", "text-yellow-700"],
  ALERT: ["bg-red-200", "text-red-700"],
  SUCCESS: ["bg-green-200", "text-green-700"],
  INFO: ["bg-primary-100", "text-primary"],
};

export function AlertBanner({
  message,
  type = "REGULAR",
  leftIcon,
  rightIcon,
  numberOfLines,
  viewStyle,
  messageStyle,
  as: Container = View,
  ...props
}: AlertBannerProps) {
  const [background = "", iconColor = ""] = types[type] ?? [];
  const medium = type === "MEDIUM";
  const iconOf = (icon: ReactNode) =>
    icon ? (
      <View style={tw`shrink-0 ${medium ? "mt-1" : "mt-0.5"}`}>
        {withForcedIconLook(icon, tw`h-4 w-4 ${iconColor}`)}
      </View>
    ) : null;

  return (
    <Container
      {...props}
      style={[tw`flex flex-row rounded-md py-2 pl-2 pr-2.5 ${background}`, viewStyle]}
    >
      <Announcement role={props.role} text={message} />
      {iconOf(leftIcon)}
      <Paragraph
        size={medium ? 1 : 2}
        numberOfLines={numberOfLines}
        style={[
          tw`shrink text-black ${leftIcon ? "ml-1.5" : ""} ${rightIcon ? "mr-1.5" : ""}`,
          messageStyle,
        ]}
      >
        {message}
      </Paragraph>
      {iconOf(rightIcon)}
    </Container>
  );
}
