import { Skeleton } from "@tarvik/rn-components/Skeleton";
import { Paragraph } from "@tarvik/rn-components/typography";
import { theme } from "@tarvik/theme/theme";
import { tw } from "@tarvik/theme/tw";
import { type StyleProp, type TextStyle, View, type ViewStyle } from "react-native";

import { StoreTypeIcon, StoreTypeIconSkeleton } from "./StoreTypeIcon";
import { useStoreTypeText } from "./storeTypes";

export interface StoreTypeTagProps {
  type?: string | null;
  withText?: boolean;
  withIcon?: boolean;
  size?: "xs" | "sm";
  iconColor?: "primary" | "black";
  textStyle?: StyleProp<TextStyle>;
  viewStyle?: StyleProp<ViewStyle>;
}

const iconSize = (withText: boolean) => (withText ? 14 : 24);

/** What kind of store it is, as a drawing, a word or both. */
export function StoreTypeTag({
  type,
  withText = false,
  withIcon = true,
  size = "xs",
  iconColor = "primary",
  textStyle,
  viewStyle,
}: StoreTypeTagProps) {
  const text = useStoreTypeText(type);
  const side = iconSize(withText);
  return (
    <View style={[tw`flex-row items-center`, viewStyle]}>
      {withIcon && (
        <View style={[tw`mr-1`, { width: side, height: side }]}>
          <StoreTypeIcon
            color={theme.color(iconColor === "primary" ? "primary" : "black")}
            size={side}
            type={type}
          />
        </View>
      )}
      {withText && (
        <Paragraph
          numberOfLines={2}
          size={size === "xs" ? 2 : 1}
          style={[tw`mr-1 text-neutral-800`, textStyle]}
        >
          {text}
        </Paragraph>
      )}
    </View>
  );
}

export function StoreTypeTagSkeleton({
  withText = false,
  withIcon = false,
  viewStyle,
}: Pick<StoreTypeTagProps, "withText" | "withIcon" | "viewStyle">) {
  const side = iconSize(withText);
  return (
    <View style={[tw`flex-row items-center`, viewStyle]}>
      {withIcon && <StoreTypeIconSkeleton style={[tw`mr-1`, { width: side, height: side }]} />}
      {withText && <Skeleton style={tw`h-3.5 w-12`} />}
    </View>
  );
}
