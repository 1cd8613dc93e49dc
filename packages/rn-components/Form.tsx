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
  /** Between the label and the control. */
  description?: string;
  /** Under the control, in red. */
  message?: string | false | null;
  onPressMessage?: () => void;
  viewStyle?: StyleProp<ViewStyle>;
  labelStyle?: StyleProp<TextStyle>;
  descriptionStyle?: StyleProp<TextStyle>;
  messageStyle?: StyleProp<TextStyle>;
  children?: ReactNode;
}

interface FieldTextProps {
  "aria-labelledby"?: string;
  "aria-describedby"?: string;
  "aria-invalid"?: boolean;
  accessibilityLabel?: string;
  accessibilityHint?: string;
}

const FieldTexts = createContext<FieldTextProps>({});

/** Ties the frame's label, description and message to the text field in it, for screen readers. */
export function useFieldTexts() {
  return useContext(FieldTexts);
}

/** The same for a button that shows the field's value: it is read as its label and that value. */
export function useFieldButtonTexts(value?: string) {
  const { "aria-invalid": _, ...texts } = useContext(FieldTexts);
  const valueId = useId();
  if (Platform.OS !== "web") {
    return { button: { ...texts, accessibilityValue: { text: value } }, valueId };
  }
  const label = texts["aria-labelledby"];
  return { button: { ...texts, "aria-labelledby": label && `${label} ${valueId}` }, valueId };
}

/** The frame of a labelled field. */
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
    const hints = [description && `${id}description`, message && `${id}message`].filter(Boolean);
    if (Platform.OS === "web") {
      return {
        "aria-labelledby": label ? `${id}label` : undefined,
        "aria-describedby": hints.join(" ") || undefined,
        "aria-invalid": message ? true : undefined,
      };
    }
    return {
      accessibilityLabel: label || undefined,
      accessibilityHint: [description, message].filter(Boolean).join(". ") || undefined,
    };
  }, [id, label, description, message]);

  return (
    <View style={viewStyle}>
      <Text
        id={`${id}label`}
        style={[tw`text-xs text-neutral-800 ${description ? "" : "mb-2"}`, labelStyle]}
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
