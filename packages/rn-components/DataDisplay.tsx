import { tw } from "@tarvik/theme/tw";
import type { ReactNode } from "react";
import { View, type StyleProp, type TextStyle, type ViewStyle } from "react-native";

import { withIconLook } from "./iconElement";
import { Skeleton } from "./Skeleton";
import { Label2, Paragraph2 } from "./typography";

export interface DataDisplayProps {
  label?: ReactNode;
  /** Shown in place of the label. */
  LabelComponent?: ReactNode;
  icon?: ReactNode;
  subtitle?: ReactNode;
  value?: ReactNode;
  style?: StyleProp<ViewStyle>;
  labelWrapperStyle?: StyleProp<ViewStyle>;
  labelStyle?: StyleProp<TextStyle>;
  subtitleStyle?: StyleProp<TextStyle>;
  valueStyle?: StyleProp<TextStyle>;
}

export function DataDisplay({
  label,
  LabelComponent,
  icon,
  subtitle,
  value,
  style,
  labelWrapperStyle,
  labelStyle,
  subtitleStyle,
  valueStyle,
}: DataDisplayProps) {
  return (
    <View style={style}>
      <View style={[tw`flex-row items-center`, labelWrapperStyle]}>
        {withIconLook(icon, tw`h-3 w-3 text-neutral-800`)}
        {LabelComponent ??
          (label ? (
            <Label2 style={[tw`text-black`, labelStyle, !!icon && tw`ml-1`]}>{label}</Label2>
          ) : null)}
      </View>
      {subtitle ? <Paragraph2 style={[tw`mt-1`, subtitleStyle]}>{subtitle}</Paragraph2> : null}
      {value ? <Paragraph2 style={[tw`mt-1 text-black`, valueStyle]}>{value}</Paragraph2> : null}
    </View>
  );
}

export interface DataDisplaySkeletonProps {
  hasIcon?: boolean;
  hasSubtitle?: boolean;
  hasValue?: boolean;
  style?: StyleProp<ViewStyle>;
  subtitleStyle?: StyleProp<ViewStyle>;
}

export function DataDisplaySkeleton({
  hasIcon,
  hasSubtitle,
  hasValue,
  style,
  subtitleStyle,
}: DataDisplaySkeletonProps) {
  return (
    <View style={style}>
      <View style={tw`min-h-5 flex-row items-center`}>
        {hasIcon && <Skeleton style={tw`h-3 w-3`} />}
        <Skeleton style={tw`h-4 w-[70px] ${hasIcon ? "ml-1" : ""}`} />
      </View>
      {hasSubtitle && <Skeleton style={[tw`mb-1 mt-1 h-4 w-[80px]`, subtitleStyle]} />}
      {hasValue && <Skeleton style={tw`mt-1 h-5 w-[120px]`} />}
    </View>
  );
}
