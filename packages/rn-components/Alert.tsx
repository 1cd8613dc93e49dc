import { tw } from "@tarvik/theme/tw";
import X from "lucide-react-native/icons/x";
import { useState, type ReactNode } from "react";
import { Pressable, View, type StyleProp, type TextStyle, type ViewStyle } from "react-native";

import { SmallPressable } from "./SmallPressable";
import { Text } from "./Text";

export type AlertType = "DEFAULT" | "ERROR" | "SUCCESS" | "WARNING" | "INFO";

export interface AlertProps {
  message?: ReactNode;
  description?: ReactNode;
  action?: ReactNode;
  icon?: ReactNode;
  type?: AlertType;
  onPress?: () => void;
  dismissible?: boolean;
  dismissLabel?: string;
  onDismiss?: () => void;
  testID?: string;
  viewStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<ViewStyle>;
  iconContainerStyle?: StyleProp<ViewStyle>;
  messageStyle?: StyleProp<TextStyle>;
  descriptionStyle?: StyleProp<TextStyle>;
  actionStyle?: StyleProp<ViewStyle>;
}

const types: Record<AlertType, [background: string, text: string]> = {
  DEFAULT: ["bg-neutral-100", "text-black"],
  ERROR: ["bg-red-200", "text-red-700"],
  SUCCESS: ["bg-green-200", "text-black"],
  WARNING: ["bg-yellow-200", "text-black"],
  INFO: ["bg-primary-100", "text-primary"],
};

/** A tinted message box that can carry an action and be dismissed. */
export function Alert({
  message,
  description,
  action,
  icon,
  type = "DEFAULT",
  onPress,
  dismissible = false,
  dismissLabel,
  onDismiss,
  testID,
  viewStyle,
  textStyle,
  iconContainerStyle,
  messageStyle,
  descriptionStyle,
  actionStyle,
}: AlertProps) {
  const [dismissed, setDismissed] = useState(false);
  if (dismissed) return null;

  const [background = "", color = ""] = types[type] ?? [];
  const box = [tw`flex-row flex-wrap rounded-md px-4 py-3 ${background}`, viewStyle];
  const content = (
    <View style={[tw`w-full flex-row`, textStyle]}>
      {icon ? <View style={[tw`mr-4 mt-[2px]`, iconContainerStyle]}>{icon}</View> : null}
      <View style={tw`shrink grow basis-0`}>
        {message ? (
          <Text style={[tw`text-sm font-semibold leading-5 ${color}`, messageStyle]}>
            {message}
          </Text>
        ) : null}
        {description ? (
          <Text style={[tw`mt-1 text-xs leading-5 opacity-90 ${color}`, descriptionStyle]}>
            {description}
          </Text>
        ) : null}
        {action ? (
          <View style={[tw`mt-2 items-start justify-start`, actionStyle]}>{action}</View>
        ) : null}
      </View>
      {dismissible && (
        <SmallPressable
          accessibilityRole="button"
          accessibilityLabel={dismissLabel}
          room={12}
          onPress={() => {
            setDismissed(true);
            onDismiss?.();
          }}
          style={tw`ml-3 mt-1 self-start`}
        >
          <X {...tw`h-5 w-5 text-neutral-800`} />
        </SmallPressable>
      )}
    </View>
  );
  return onPress ? (
    <Pressable accessibilityRole="button" testID={testID} onPress={onPress} style={box}>
      {content}
    </Pressable>
  ) : (
    <View testID={testID} style={box}>
      {content}
    </View>
  );
}
