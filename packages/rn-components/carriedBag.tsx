import { theme } from "@tarvik/theme/theme";
import Svg, { Path } from "react-native-svg";

import { MARK_BODY, MARK_HANDLE } from "./brandMark";

/** The bag swings from its handle, as if carried, with a small lift at each step. */
export const SWING = {
  /** Milliseconds from one step with the same foot to the next. */
  duration: 1600,
  origin: "50% 25%",
  /** The angles at regular intervals, from start to end. */
  degrees: [0, 7, 10, 7, 0, -7, -10, -7, 0],
  lifts: [-1.5, -0.75, 0, -0.75, -1.5, -0.75, 0, -0.75, -1.5],
};

export function CarriedBag() {
  return (
    <Svg width="62%" height="62%" viewBox="0 0 32 32">
      <Path d={MARK_BODY} fill={theme.color("white")} fillRule="evenodd" />
      <Path
        d={MARK_HANDLE}
        fill="none"
        stroke={theme.color("white")}
        strokeWidth={2.8}
        strokeLinecap="round"
      />
    </Svg>
  );
}
