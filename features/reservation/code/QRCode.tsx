import Svg, { Path, Rect } from "react-native-svg";
import { encode } from "uqr";

import { modulesToPath } from "./modulesToPath";

/** The white space that scanners need around a code, in modules. */
const QUIET_ZONE = 4;

/**
 * Keeps the last code, because a page's small code and the large one that it opens are the same.
 */
let last: { value: string; path: string; modules: number } | undefined;

function draw(value: string) {
  if (last?.value === value) return last;
  const { data } = encode(value, { border: QUIET_ZONE, boostEcc: true });
  last = { value, path: modulesToPath(data), modules: data.length };
  return last;
}

interface Props {
  value: string;
  /** Includes the white edge. */
  size: number;
}

/** The code is always black on white, as some scanners read nothing else. */
export function QRCode({ value, size }: Props) {
  const { path, modules } = draw(value);
  return (
    <Svg width={size} height={size} viewBox={`0 0 ${modules} ${modules}`}>
      <Rect width={modules} height={modules} fill="white" />
      <Path d={path} fill="black" />
    </Svg>
  );
}
