import { Rect, type SvgProps } from "react-native-svg";

import { Card, ink, Line, Scene, Shadow, Suitcase } from "./parts";

/** A blank calendar page and a case that waits to go. */
export function EmptyBookingsIllustration(props: SvgProps) {
  return (
    <Scene {...props}>
      <Shadow y={96} width={38} />
      <Card x={26} y={32} width={52} height={54}>
        <Rect x={26} y={32} width={52} height={15} rx={7} fill={ink.mid} />
        <Rect x={26} y={40} width={52} height={7} fill={ink.mid} />
        <Line d="M38 28V36M66 28V36" color={ink.deep} width={3.5} />
        <Line
          d="M36 57H42M49 57H55M62 57H68M36 68H42M49 68H55M36 78H42"
          color={ink.soft}
          width={5}
        />
      </Card>
      <Suitcase x={80} y={70} scale={0.85} />
    </Scene>
  );
}
