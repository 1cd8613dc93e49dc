import Svg, { Path, Rect } from "react-native-svg";
import { encode } from "uqr";

import { modulesToPath } from "./modulesToPath";

/** What scanners want around a code, in modules. */
const QUIET_ZONE = 4;

/** A page's small code and the big one that it opens are the same. */
let last: { value: string; path: string; modules: number } | undefined;

function draw(value: string) {
  if (last?.value === value) return last;
  const { data } = encode(value, { border: QUIET_ZONE, boostEcc: true });
  last = { value, path: modulesToPath(data), modules: data.length };
  return last;
}

interface Props {
  value: string;
  /** With the white edge. */
  size: number;
}

/** Black on white, whatever is around it: scanners read nothing else for sure. */
export function QRCode({ value, size }: Props) {
  const { path, modules } = draw(value);
  return (
    <Svg width={size} height={size} viewBox={`0 0 ${modules} ${modules}`}>
      <Rect width={modules} height={modules} fill="white" />
      <Path d={path} fill="black" />
    </Svg>
  );
}
