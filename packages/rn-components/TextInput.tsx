import { useTextStyle } from "@tarvik/theme/textStyle";
import { theme } from "@tarvik/theme/theme";
import { tw } from "@tarvik/theme/tw";
import { useState, type Ref } from "react";
import {
  TextInput as PlatformTextInput,
  type TextInputProps as PlatformTextInputProps,
} from "react-native";

export interface TextInputProps extends PlatformTextInputProps {
  ref?: Ref<PlatformTextInput>;
}

/** The platform's text field in the brand's face and colour. */
export function TextInput({ style, onChangeText, ...props }: TextInputProps) {
  const defaultStyle = useTextStyle();
  const [hasText, setHasText] = useState(!!props.defaultValue);
  const showsPlaceholder = !(props.value ?? hasText);
  return (
    <PlatformTextInput
      placeholderTextColor={theme.color("neutral-800")}
      {...props}
      onChangeText={(text) => {
        setHasText(!!text);
        onChangeText?.(text);
      }}
      // The placeholder has no face of its own: in the text's bold one it would pass for a value.
      style={[defaultStyle, style, showsPlaceholder && tw`font-normal`]}
    />
  );
}
