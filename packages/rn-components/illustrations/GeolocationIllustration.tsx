import { Circle, type SvgProps } from "react-native-svg";

import { ink, Pin, Scene } from "./parts";

/** A marker in the middle of its surroundings. */
export function GeolocationIllustration(props: SvgProps) {
  return (
    <Scene {...props}>
      <Circle cx={60} cy={72} r={38} fill={ink.soft} opacity={0.6} />
      <Circle cx={60} cy={72} r={25} fill={ink.mid} opacity={0.6} />
      <Circle cx={60} cy={72} r={8} fill={ink.white} />
      <Pin x={60} y={74} scale={1.3} color={ink.primary} />
      <Circle cx={30} cy={62} r={4} fill={ink.coral} />
      <Circle cx={88} cy={56} r={4} fill={ink.sun} />
      <Circle cx={82} cy={92} r={4} fill={ink.green} />
    </Scene>
  );
}
