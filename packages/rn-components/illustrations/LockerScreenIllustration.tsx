import { Rect, type SvgProps } from "react-native-svg";

import { ink, Line, Scene, Seal, Shadow } from "./parts";

/** The screen of a locker, with a check mark. */
export function LockerScreenIllustration(props: SvgProps) {
  return (
    <Scene {...props}>
      <Shadow width={30} />
      <Rect x={30} y={26} width={60} height={70} rx={7} fill={ink.primary} />
      <Rect x={37} y={33} width={46} height={40} rx={4} fill={ink.white} />
      <Seal sign="check" x={60} y={53} />
      <Line d="M48 84H72" color={ink.mid} />
    </Scene>
  );
}
