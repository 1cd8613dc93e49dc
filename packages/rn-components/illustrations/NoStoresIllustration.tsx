import { Path, type SvgProps } from "react-native-svg";

import { ink, Line, Pin, Scene } from "./parts";

/** A folded map with one marker that stands off the roads. */
export function NoStoresIllustration(props: SvgProps) {
  return (
    <Scene {...props}>
      <Path d="M24 48L48 40V84L24 92Z" fill={ink.white} />
      <Path d="M48 40L72 48V92L48 84Z" fill={ink.soft} />
      <Path d="M72 48L96 40V84L72 92Z" fill={ink.white} />
      <Line d="M30 76C40 62 44 74 54 66S70 74 90 58" color={ink.mid} width={3.5} />
      <Pin x={62} y={62} color={ink.primary} />
    </Scene>
  );
}
