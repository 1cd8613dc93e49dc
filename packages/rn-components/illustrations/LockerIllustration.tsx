import { Circle, Path, Rect, type SvgProps } from "react-native-svg";

import { ink, Line, Scene, Shadow, Suitcase } from "./parts";

/** Lockers, one of them open with a case inside. */
export function LockerIllustration(props: SvgProps) {
  return (
    <Scene {...props}>
      <Shadow width={38} />
      <Rect x={26} y={26} width={68} height={70} rx={6} fill={ink.primary} />
      <Rect x={31} y={31} width={27} height={27} rx={3} fill={ink.mid} />
      <Rect x={31} y={63} width={27} height={28} rx={3} fill={ink.mid} />
      <Rect x={63} y={31} width={26} height={60} rx={3} fill={ink.deep} />
      <Circle cx={53} cy={45} r={2.2} fill={ink.white} />
      <Circle cx={53} cy={77} r={2.2} fill={ink.white} />
      <Line d="M37 38H47M37 70H47" color={ink.white} width={2.5} />
      <Suitcase x={76} y={71} scale={0.56} color={ink.coral} />
      <Path d="M89 31L102 26V96L89 91Z" fill={ink.soft} />
    </Scene>
  );
}
