import { tw } from "@tarvik/theme/tw";
import { createContext, useContext, useId, useMemo, type ReactNode } from "react";
import {
  Platform,
  Pressable,
  View,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from "react-native";

import { Text } from "./Text";
import { Paragraph2 } from "./typography";

export interface FormFieldProps {
  label?: string;
  /** Shown between the label and the control. */
  description?: string;
  /** An error that is shown under the control. */
  message?: string | false | null;
  onPressMessage?: () => void;
  viewStyle?: StyleProp<ViewStyle>;
  labelStyle?: StyleProp<TextStyle>;
  descriptionStyle?: StyleProp<TextStyle>;
  messageStyle?: StyleProp<TextStyle>;
  children?: ReactNode;
}

interface FieldTextProps {
  accessibilityLabel?: string;
  accessibilityLabelledBy?: string;
  accessibilityHint?: string;
  "aria-describedby"?: string;
  "aria-invalid"?: boolean;
}

const FieldTexts = createContext<FieldTextProps>({});

/** Splits the properties of a labelled control into those for `Form` and those for the control. */
export function splitFrameProps<Props extends Omit<FormFieldProps, "children">>({
  label,
  description,
  message,
  onPressMessage,
  viewStyle,
  labelStyle,
  descriptionStyle,
  messageStyle,
  ...control
}: Props) {
  const texts = { label, description, message, onPressMessage };
  return [{ ...texts, viewStyle, labelStyle, descriptionStyle, messageStyle }, control] as const;
}

/**
 * Properties for a text field inside a `Form`. They tell screen readers the field's label,
 * description and message.
 */
export function useFieldTexts() {
  return useContext(FieldTexts);
}

/**
 * The same for a button that shows the field's value. Screen readers read its label and the value.
 */
export function useFieldButtonTexts(value?: string) {
  const { "aria-invalid": _, accessibilityLabelledBy: __, ...texts } = useContext(FieldTexts);
  if (Platform.OS !== "web") return { ...texts, accessibilityValue: { text: value } };
  const label = texts.accessibilityLabel;
  return { ...texts, accessibilityLabel: label && `${label} ${value ?? ""}`.trim() };
}

/** The label, description and message around a control. */
export function Form({
  label,
  description,
  message,
  onPressMessage,
  viewStyle,
  labelStyle,
  descriptionStyle,
  messageStyle,
  children,
}: FormFieldProps) {
  const id = useId();
  const texts = useMemo<FieldTextProps>(() => {
    const accessibilityLabel = label || undefined;
    if (Platform.OS !== "web") {
      const accessibilityHint = [description, message].filter(Boolean).join(". ") || undefined;
      // Refer to the visible label, too. TalkBack ignores `accessibilityLabel` if the field has a
      // text or a placeholder.
      const accessibilityLabelledBy = label ? `${id}label` : undefined;
      return { accessibilityLabel, accessibilityLabelledBy, accessibilityHint };
    }
    const hints = [description && `${id}description`, message && `${id}message`].filter(Boolean);
    return {
      accessibilityLabel,
      "aria-describedby": hints.join(" ") || undefined,
      "aria-invalid": message ? true : undefined,
    };
  }, [id, label, description, message]);

  return (
    <View style={viewStyle}>
      <Text
        nativeID={`${id}label`}
        // This line is there even without a label, so that fields side by side are at the same
        // height.
        style={[tw`min-h-4 text-xs text-neutral-800 ${description ? "" : "mb-2"}`, labelStyle]}
      >
        {label}
      </Text>
      {description ? (
        <Text id={`${id}description`} style={[tw`mb-2 text-xs text-neutral-800`, descriptionStyle]}>
          {description}
        </Text>
      ) : null}
      <FieldTexts value={texts}>{children}</FieldTexts>
      {message ? (
        <Pressable
          accessible={Boolean(onPressMessage)}
          accessibilityRole={onPressMessage && "button"}
          tabIndex={onPressMessage ? 0 : -1}
          accessibilityLiveRegion="polite"
          onPress={onPressMessage}
        >
          <Paragraph2 id={`${id}message`} style={[tw`mt-1 text-red-700`, messageStyle]}>
            {message}
          </Paragraph2>
        </Pressable>
      ) : null}
    </View>
  );
}
