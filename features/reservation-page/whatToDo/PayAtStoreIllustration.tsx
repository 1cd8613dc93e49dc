import { Circle, Path, Rect, type SvgProps } from "react-native-svg";

import { ink, Line, Scene } from "@tarvik/rn-components/illustrations/parts";

/** A drawing of bank notes and a coin on a counter. */
export function PayAtStoreIllustration(props: SvgProps) {
  return (
    <Scene {...props}>
      <Path d="M18 84H102V90A4 4 0 0 1 98 94H22A4 4 0 0 1 18 90Z" fill={ink.primary} />
      <Rect x={30} y={42} width={56} height={32} rx={5} fill={ink.mid} />
      <Rect x={26} y={50} width={56} height={32} rx={5} fill={ink.green} />
      <Circle cx={54} cy={66} r={8} fill={ink.white} opacity={0.85} />
      <Line d="M34 66H38M70 66H74" />
      <Circle cx={86} cy={70} r={14} fill={ink.sun} />
      <Circle cx={86} cy={70} r={9.5} fill="none" stroke={ink.white} strokeWidth={2} />
    </Scene>
  );
}
