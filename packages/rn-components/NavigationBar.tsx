import { tw } from "@tarvik/theme/tw";
import type { ReactNode } from "react";
import { Pressable, View, type StyleProp, type TextStyle, type ViewStyle } from "react-native";

import { Text } from "./Text";

export interface NavigationBarProps {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** The top bar of wide windows. */
export function NavigationBar({ children, style }: NavigationBarProps) {
  const hiddenInPrint = { dataSet: { print: "hidden" } };
  return (
    <View
      {...hiddenInPrint}
      role="navigation"
      style={[tw`z-10 h-[92px] w-full flex-row items-center justify-between bg-white px-12`, style]}
    >
      {children}
    </View>
  );
}

export interface NavigationBarBrandProps {
  /** The logo. */
  children?: ReactNode;
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

export function NavigationBarBrand({ children, onPress, style }: NavigationBarBrandProps) {
  return (
    <Pressable accessibilityRole="link" onPress={onPress} style={style}>
      {children}
    </Pressable>
  );
}

export interface NavigationBarLinkProps {
  text: string;
  onPress?: () => void;
  active?: boolean;
  icon?: ReactNode;
  style?: StyleProp<TextStyle>;
}

export function NavigationBarLink({ text, onPress, active, icon, style }: NavigationBarLinkProps) {
  return (
    <View style={tw`mx-3 xl:mx-6`}>
      {icon}
      <Text
        accessibilityRole="link"
        onPress={onPress}
        style={[
          tw`text-base font-normal text-black`,
          active && tw`font-semibold`,
          !!icon && tw`mr-3`,
          style,
        ]}
      >
        {text}
      </Text>
    </View>
  );
}
