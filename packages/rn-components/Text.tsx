import { useTextStyle } from "@tarvik/theme/textStyle";
import { createContext, type ReactNode, type Ref, useContext } from "react";
import { Platform, Text as PlatformText, type TextProps as PlatformTextProps } from "react-native";

import { Announcement } from "./Announcement";
import { limitTextGrowth } from "./limitTextGrowth";

const InsideText = createContext(false);

// Android adds room above and below the letters that puts them off centre.
const base = Platform.OS === "android" ? { includeFontPadding: false } : undefined;

export interface TextProps extends PlatformTextProps {
  ref?: Ref<PlatformText>;
  /** Data attributes of the web build. */
  dataSet?: Record<string, string>;
}

/**
 * One piece of text in place of several. Browsers that translate a page replace each piece by their
 * own, after which React finds and updates only a text that is alone.
 */
function joinPieces(children: ReactNode) {
  if (!Array.isArray(children) || children.some((piece) => piece && typeof piece === "object")) {
    return children;
  }
  return children.filter((piece) => typeof piece !== "boolean").join("");
}

/** The platform's text in the brand's face and colour; a run inside a text takes after that text. */
export function Text({ style, children, ...props }: TextProps) {
  const defaultStyle = useTextStyle();
  const nested = useContext(InsideText);
  const content = joinPieces(children);
  const role = props.role ?? props.accessibilityRole;
  const isMessage = role === "alert" || role === "status";
  if (nested) {
    return (
      <PlatformText {...props} style={style}>
        {content}
      </PlatformText>
    );
  }
  return (
    <InsideText value={true}>
      {isMessage && <Announcement role={role} text={content} />}
      <PlatformText
        {...props}
        style={limitTextGrowth([base, defaultStyle, style], props.maxFontSizeMultiplier)}
      >
        {content}
      </PlatformText>
    </InsideText>
  );
}
