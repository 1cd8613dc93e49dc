import type { SvgProps } from "react-native-svg";

import { ink, Line, Scene, Seal, Shadow, Suitcase } from "./parts";

/** A suitcase with a check mark. */
export function SuccessIllustration(props: SvgProps) {
  return (
    <Scene {...props}>
      <Shadow width={30} />
      <Suitcase x={58} y={66} scale={1.05} />
      <Seal sign="check" x={82} y={46} scale={1.1} />
      <Line d="M30 36V42M27 39H33M26 70V74M24 72H28" color={ink.sun} />
    </Scene>
  );
}
