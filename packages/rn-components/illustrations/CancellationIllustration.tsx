import { Rect, type SvgProps } from "react-native-svg";

import { Card, ink, Line, Scene, Seal } from "./parts";

/** A calendar page with a cross. */
export function CancellationIllustration(props: SvgProps) {
  return (
    <Scene {...props}>
      <Card x={30} y={34} width={58} height={56}>
        <Rect x={30} y={34} width={58} height={16} rx={7} fill={ink.primary} />
        <Rect x={30} y={43} width={58} height={7} fill={ink.primary} />
        <Line d="M44 29V39M74 29V39" color={ink.deep} width={3.5} />
        <Line
          d="M42 61H48M56 61H62M70 61H76M42 72H48M56 72H62M42 82H48"
          color={ink.soft}
          width={5}
        />
      </Card>
      <Seal sign="cross" color={ink.coral} x={84} y={84} />
    </Scene>
  );
}
