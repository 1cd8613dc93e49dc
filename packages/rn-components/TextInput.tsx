import { useTextStyle } from "@tarvik/theme/textStyle";
import type { Ref } from "react";
import {
  TextInput as PlatformTextInput,
  type TextInputProps as PlatformTextInputProps,
} from "react-native";

export interface TextInputProps extends PlatformTextInputProps {
  ref?: Ref<PlatformTextInput>;
}

/** The platform's text field in the brand's face and colour. */
export function TextInput({ style, ...props }: TextInputProps) {
  const defaultStyle = useTextStyle();
  return <PlatformTextInput {...props} style={[defaultStyle, style]} />;
}
