import { styleFromPressableState } from "@tarvik/theme/interactionStyles";
import { theme } from "@tarvik/theme/theme";
import { tw } from "@tarvik/theme/tw";
import type { ReactNode } from "react";
import { StyleSheet, type PressableProps, type StyleProp, type ViewStyle } from "react-native";

import { withIconLook } from "./iconElement";
import { SmallPressable } from "./SmallPressable";
import { Spinner } from "./Spinner";

export interface FABProps extends Omit<PressableProps, "style" | "children"> {
  /** One icon element. */
  children?: ReactNode;
  loading?: boolean;
  shadow?: boolean;
  viewStyle?: StyleProp<ViewStyle>;
}

const look = {
  base: tw`h-9 w-9 items-center justify-center rounded-full border bg-white`,
  hovered: tw`bg-neutral-100`,
  pressed: tw`bg-neutral-100`,
  disabled: tw`bg-neutral-300`,
};
const raised = tw`border-transparent shadow-lg`;
const flat = tw`border-neutral-200 shadow-none`;

/** The round icon button: back, close, favourite, share. */
export function FAB({
  children,
  onPress,
  disabled = false,
  loading = false,
  accessibilityLabel,
  shadow = true,
  viewStyle,
  ...props
}: FABProps) {
  const inert = !!disabled || loading;
  const extra = StyleSheet.flatten([viewStyle, shadow ? raised : flat]);
  return (
    <SmallPressable
      {...props}
      room={5}
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      aria-busy={loading}
      disabled={inert}
      onPress={onPress}
      style={(state) =>
        StyleSheet.flatten(
          styleFromPressableState<ViewStyle>(look, { ...state, disabled: !!disabled }, extra),
        )
      }
    >
      {loading ? (
        <Spinner color={theme.color("neutral-800")} />
      ) : (
        withIconLook(children, tw`h-5 w-5 text-black`)
      )}
    </SmallPressable>
  );
}
