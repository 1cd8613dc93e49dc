import type { ReactElement, ReactNode } from "react";
import { Pressable, type StyleProp, type TextStyle, View, type ViewStyle } from "react-native";

import { withIconLook } from "@tarvik/rn-components/iconElement";
import { Label2 } from "@tarvik/rn-components/typography";
import { theme } from "@tarvik/theme/theme";
import { tw } from "@tarvik/theme/tw";

interface Props {
  actions: { icon: ReactElement; text: string; onPress: () => void }[];
  /** Shown in place of the actions, as long as something must be done first. */
  blockingActions?: ReactNode;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/** A row of buttons with an icon and a text. */
export function ActionsBar({ actions, blockingActions, style, textStyle }: Props) {
  if (blockingActions) return blockingActions;
  return (
    <View style={[tw`flex-row`, style]}>
      {actions.map(({ icon, text, onPress }) => (
        <Pressable
          key={text}
          accessibilityRole="button"
          onPress={onPress}
          style={({ pressed }) => tw`flex-1 items-center gap-2 px-1 ${pressed ? "opacity-70" : ""}`}
        >
          <View style={tw`h-12 w-12 items-center justify-center rounded-full bg-primary-100`}>
            {withIconLook(icon, { size: 24, color: theme.color("primary-700") })}
          </View>
          <Label2 style={[tw`text-center text-primary-700`, textStyle]}>{text}</Label2>
        </Pressable>
      ))}
    </View>
  );
}
