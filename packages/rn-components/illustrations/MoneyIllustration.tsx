import { Circle, G, Rect, type SvgProps } from "react-native-svg";

import { ink, Line, Scene, Shadow } from "./parts";

/** Money on its way back. */
export function MoneyIllustration(props: SvgProps) {
  return (
    <Scene {...props}>
      <Shadow width={32} y={94} />
      <G transform="rotate(-8 60 56)">
        <Rect x={28} y={40} width={64} height={36} rx={5} fill={ink.green} />
        <Rect x={33} y={45} width={54} height={26} rx={3} fill={ink.mint} />
        <Circle cx={60} cy={58} r={9} fill={ink.white} />
        <Circle cx={40} cy={58} r={2.5} fill={ink.white} />
        <Circle cx={80} cy={58} r={2.5} fill={ink.white} />
      </G>
      <Circle cx={80} cy={79} r={12} fill={ink.sun} />
      <Circle cx={80} cy={79} r={7.5} fill="none" stroke={ink.white} strokeWidth={2} />
      <Line d="M49 88H30L37 81M30 88L37 95" color={ink.primary} width={3.5} />
    </Scene>
  );
}
