import Code128 from "jsbarcode/bin/barcodes/CODE128/CODE128_AUTO";
import { useMemo } from "react";
import { type StyleProp, View, type ViewStyle } from "react-native";
import Svg, { Path } from "react-native-svg";

import { tw } from "@tarvik/theme/tw";

import { modulesToPath } from "./modulesToPath";

/** The white space that scanners need on either side, in modules. */
const QUIET_ZONE = 10;

interface Props {
  value: string | null | undefined;
  /** The width of the bars, without the white space beside them. */
  maxWidth?: number;
  height?: number;
  /** The width of one module. It is smaller if the bars would be wider than `maxWidth`. */
  barWidth?: number;
  color?: string;
  backgroundColor?: string;
  style?: StyleProp<ViewStyle>;
}

/** Returns nothing if the text has no such code. The screen also shows it in letters. */
function encode(value: Props["value"]): boolean[] {
  if (!value) return [];
  try {
    const code = new Code128(value, {});
    return code.valid() ? [...code.encode().data].map((module) => module === "1") : [];
  } catch {
    return [];
  }
}

export function Barcode({
  value,
  maxWidth = Infinity,
  height = 100,
  barWidth = 2,
  color = "black",
  backgroundColor = "white",
  style,
}: Props) {
  const modules = useMemo(() => encode(value), [value]);
  const path = useMemo(() => modulesToPath([modules]), [modules]);
  const width = Math.min(modules.length * barWidth, maxWidth);
  const quiet = (width / (modules.length || 1)) * QUIET_ZONE;
  return (
    <View style={[tw`items-center`, { height }, style]}>
      {modules.length > 0 && (
        <View style={{ backgroundColor, paddingHorizontal: quiet }}>
          <Svg
            width={width}
            height={height}
            viewBox={`0 0 ${modules.length} 1`}
            preserveAspectRatio="none"
          >
            <Path d={path} fill={color} />
          </Svg>
        </View>
      )}
    </View>
  );
}
