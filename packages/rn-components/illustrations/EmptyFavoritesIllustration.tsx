import { G, Path, type SvgProps } from "react-native-svg";

import { Card, ink, Line, Pin, Scene, Shadow } from "./parts";

const HEART =
  "M0 14C-18 2 -15 -13 -6 -13C-2.5 -13 0 -10 0 -8C0 -10 2.5 -13 6 -13C15 -13 18 2 0 14Z";

/** A piece of a map with a heart. */
export function EmptyFavoritesIllustration(props: SvgProps) {
  return (
    <Scene {...props}>
      <Shadow y={98} width={38} />
      <Card x={26} y={44} width={68} height={48}>
        <Line d="M26 62L52 70L66 56L94 66M52 70L46 92M66 56L70 44" color={ink.soft} width={4} />
      </Card>
      <Pin x={44} y={80} color={ink.mid} scale={0.7} />
      <G transform="translate(72 44) scale(1.5)">
        <Path d={HEART} fill={ink.coral} />
      </G>
    </Scene>
  );
}
