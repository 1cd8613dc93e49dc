import { theme } from "@tarvik/theme/theme";
import { tw } from "@tarvik/theme/tw";
import { cloneElement, isValidElement, type ReactNode } from "react";
import {
  Pressable,
  View,
  type PressableProps,
  type StyleProp,
  type TextStyle,
  type ViewProps,
  type ViewStyle,
} from "react-native";

import { withIconLook } from "./iconElement";
import { Skeleton } from "./Skeleton";
import { Text } from "./Text";
import { Paragraph2 } from "./typography";

interface SlotProps {
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

const FRAME = "min-h-[56px] w-full justify-center py-3";
const ROW = "w-full flex-row items-center";

export interface ListItemProps extends SlotProps {
  childrenStyle?: StyleProp<ViewStyle>;
  /** Shown below the row, within the item. */
  extra?: ReactNode;
}

export function ListItem({ style, children, childrenStyle, extra }: ListItemProps) {
  return (
    <View style={[tw`${FRAME}`, style]}>
      <View style={[tw`${ROW}`, childrenStyle]}>{children}</View>
      {extra}
    </View>
  );
}

export interface ListItemButtonProps extends Omit<PressableProps, "style" | "children"> {
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
  extra?: ReactNode;
}

export function ListItemButton({ style, children, extra, ...props }: ListItemButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      android_ripple={{ color: theme.color("neutral-200") }}
      {...props}
      style={(state) => {
        const touched = state.pressed || (state as { hovered?: boolean }).hovered;
        return [tw`${FRAME} ${touched ? "bg-neutral-100" : ""}`, style];
      }}
    >
      <View style={tw`${ROW}`}>{children}</View>
      {extra}
    </Pressable>
  );
}

export function ListItemIcon({ style, children }: SlotProps) {
  return <View style={[tw`mr-3`, style]}>{withIconLook(children, tw`h-5 w-5 text-black`)}</View>;
}

export interface ListItemAvatarProps extends SlotProps {
  /** Replaces the picture's own style. */
  avatarStyle?: StyleProp<any>;
}

export function ListItemAvatar({ style, avatarStyle, children }: ListItemAvatarProps) {
  return (
    <View style={[tw`mr-3`, style]}>
      {isValidElement<{ style?: unknown }>(children)
        ? cloneElement(children, { style: avatarStyle ?? tw`h-9 w-9` })
        : children}
    </View>
  );
}

export interface ListItemTextProps extends Omit<ViewProps, "style"> {
  title?: ReactNode;
  text?: ReactNode;
  /** A short text in a pill after the title. */
  label?: ReactNode;
  viewStyle?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<TextStyle>;
  textStyle?: StyleProp<TextStyle>;
  titleNumberOfLines?: number;
  textNumberOfLines?: number;
}

export function ListItemText({
  title,
  text,
  label,
  viewStyle,
  titleStyle,
  textStyle,
  titleNumberOfLines,
  textNumberOfLines,
  ...props
}: ListItemTextProps) {
  return (
    <View {...props} style={[tw`w-full flex-1`, viewStyle]}>
      {title ? (
        <View style={tw`flex md:flex-1 md:flex-row`}>
          <Text
            numberOfLines={titleNumberOfLines}
            style={[tw`text-base font-semibold text-black md:flex-1`, titleStyle]}
          >
            {title}
          </Text>
          {label ? (
            <View
              style={tw`my-1 h-[28px] w-auto justify-center self-start rounded-lg bg-yellow-200 md:my-0`}
            >
              <Paragraph2 style={tw`mx-2 my-1 text-neutral-900`}>{label}</Paragraph2>
            </View>
          ) : null}
        </View>
      ) : null}
      {text ? (
        <Paragraph2
          numberOfLines={textNumberOfLines}
          style={[tw`mt-0.5 text-neutral-800`, textStyle]}
        >
          {text}
        </Paragraph2>
      ) : null}
    </View>
  );
}

export function ListItemAction({ style, children }: SlotProps) {
  return <View style={[tw`flex-row items-center`, style]}>{children}</View>;
}

export interface ListItemActionTextProps {
  style?: StyleProp<TextStyle>;
  children?: ReactNode;
}

export function ListItemActionText({ style, children }: ListItemActionTextProps) {
  return (
    <Paragraph2 numberOfLines={1} style={[tw`ml-2 text-black`, style]}>
      {children}
    </Paragraph2>
  );
}

export function ListItemActionIcon({ style, children }: SlotProps) {
  return <View style={[tw`ml-2`, style]}>{withIconLook(children, tw`h-5 w-5 text-black`)}</View>;
}

type BlockProps = Pick<SlotProps, "style">;

export const ListItemSkeleton = ListItem;
export const ListItemButtonSkeleton = ListItem;
export const ListItemActionSkeleton = ListItemAction;

export function ListItemIconSkeleton({ style }: BlockProps) {
  return <Skeleton style={[tw`mr-3 h-4 w-4`, style]} />;
}

export function ListItemAvatarSkeleton({ style }: BlockProps) {
  return <Skeleton style={[tw`mr-3 h-9 w-9 rounded-full`, style]} />;
}

export function ListItemActionIconSkeleton({ style }: BlockProps) {
  return <Skeleton style={[tw`ml-2 h-4 w-4`, style]} />;
}

export function ListItemActionTextSkeleton({ style }: BlockProps) {
  return <Skeleton style={[tw`ml-2 h-2.5 w-12`, style]} />;
}

export interface ListItemTextSkeletonProps {
  /** If set, there is a second bar for the text. */
  text?: unknown;
  viewStyle?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<ViewStyle>;
}

export function ListItemTextSkeleton({
  text,
  viewStyle,
  titleStyle,
  textStyle,
}: ListItemTextSkeletonProps) {
  return (
    // As tall as the real texts, so that nothing moves when they appear.
    <View
      style={[tw`w-full flex-1 justify-center ${text ? "min-h-[46px]" : "min-h-6"}`, viewStyle]}
    >
      <Skeleton style={[tw`h-3 w-24`, titleStyle]} />
      {text ? <Skeleton style={[tw`mt-1.5 h-2.5 w-36`, textStyle]} /> : null}
    </View>
  );
}
