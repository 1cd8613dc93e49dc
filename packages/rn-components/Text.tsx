import { useTextStyle } from "@tarvik/theme/textStyle";
import { createContext, useContext, type Ref } from "react";
import { Platform, Text as PlatformText, type TextProps as PlatformTextProps } from "react-native";

import { limitTextGrowth } from "./limitTextGrowth";

const InsideText = createContext(false);

// Android adds room above and below the letters that puts them off centre.
const base = Platform.OS === "android" ? { includeFontPadding: false } : undefined;

export interface TextProps extends PlatformTextProps {
  ref?: Ref<PlatformText>;
  /** Data attributes of the web build. */
  dataSet?: Record<string, string>;
}

/** The platform's text in the brand's face and colour; a run inside a text takes after that text. */
export function Text({ style, ...props }: TextProps) {
  const defaultStyle = useTextStyle();
  const nested = useContext(InsideText);
  if (nested) return <PlatformText {...props} style={style} />;
  return (
    <InsideText value={true}>
      <PlatformText
        {...props}
        style={limitTextGrowth([base, defaultStyle, style], props.maxFontSizeMultiplier)}
      />
    </InsideText>
  );
}
