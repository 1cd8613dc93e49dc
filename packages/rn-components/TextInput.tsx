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

/** A text field in the brand's font and colour. */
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
      // The placeholder gets the font of the text. In bold, it would look like a value.
      style={[defaultStyle, style, showsPlaceholder && tw`font-normal`]}
    />
  );
}
