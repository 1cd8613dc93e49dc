import type { SvgProps } from "react-native-svg";

import { ink, Line, Scene, Seal } from "./parts";

/** Radio waves that reach nothing. */
export function NoConnectionIllustration(props: SvgProps) {
  return (
    <Scene {...props}>
      <Line d="M28 54A46 46 0 0 1 92 54" color={ink.soft} width={7} />
      <Line d="M39 66A30 30 0 0 1 81 66" color={ink.mid} width={7} />
      <Line d="M50 78A15 15 0 0 1 70 78" color={ink.primary} width={7} />
      <Line d="M60 90V90.1" color={ink.primary} width={9} />
      <Seal sign="cross" color={ink.coral} x={86} y={84} />
    </Scene>
  );
}
