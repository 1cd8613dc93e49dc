import { Circle, type SvgProps } from "react-native-svg";

import { ink, Line, Scene, Shadow } from "./parts";

/** A clock. */
export function ClockIllustration(props: SvgProps) {
  return (
    <Scene {...props}>
      <Shadow width={22} />
      <Circle cx={60} cy={58} r={33} fill={ink.primary} />
      <Circle cx={60} cy={58} r={25} fill={ink.white} />
      <Line d="M60 38V41M60 75V78M40 58H43M77 58H80" color={ink.mid} />
      <Line d="M60 45V58L70 64" color={ink.deep} width={4} />
      <Circle cx={60} cy={58} r={3} fill={ink.coral} />
    </Scene>
  );
}
