import Svg, { Path } from "react-native-svg";

import { MARK_BODY, MARK_HANDLE } from "@tarvik/rn-components/brandMark";
import { theme } from "@tarvik/theme/theme";

const FOUR = "M34 8 L6 56 H46 M34 8 V78";

/** "404", with a bag as its zero. */
export function NotFoundPicture() {
  const figure = {
    fill: "none",
    stroke: theme.color("neutral-400"),
    strokeLinecap: "round",
    strokeLinejoin: "round",
    strokeWidth: 12,
  } as const;
  return (
    <Svg height={130} viewBox="0 0 300 130" width={300}>
      <Path {...figure} d={FOUR} transform="translate(34 24)" />
      <Path {...figure} d={FOUR} transform="translate(212 24)" />
      <Path
        d={MARK_BODY}
        fill={theme.color("primary")}
        fillRule="evenodd"
        transform="translate(100 8) scale(3.2)"
      />
      <Path
        d={MARK_HANDLE}
        fill="none"
        stroke={theme.color("primary")}
        strokeLinecap="round"
        strokeWidth={2.4}
        transform="translate(100 8) scale(3.2)"
      />
    </Svg>
  );
}
