import type { SvgProps } from "react-native-svg";

import { ink, Line, Scene, Seal, Shadow, Suitcase } from "./parts";

/** A case that has fallen over: something went wrong. */
export function ErrorIllustration(props: SvgProps) {
  return (
    <Scene {...props}>
      <Shadow y={92} width={36} />
      <Suitcase x={58} y={64} scale={1.05} />
      <Seal sign="alert" color={ink.coral} x={82} y={44} />
      <Line d="M26 46L32 50M24 60H31M26 74L32 70" color={ink.mid} />
    </Scene>
  );
}
