import { Circle, Path, Rect, type SvgProps } from "react-native-svg";

import { ink, Line, Scene, Shadow } from "@tarvik/rn-components/illustrations/parts";

/** The drawing above the survey: a cat that has found a box by itself. */
export function CatInABox(props: SvgProps) {
  return (
    <Scene {...props}>
      <Shadow width={36} />
      <Path d="M43 34L48 20L57 28H66L75 20L80 34V64H43Z" fill={ink.deep} />
      <Path d="M47.5 31L49.6 25L53.5 28.5ZM75.5 31L73.4 25L69.5 28.5Z" fill={ink.coral} />
      <Circle cx={53.5} cy={41} r={4} fill={ink.sun} />
      <Circle cx={69.5} cy={41} r={4} fill={ink.sun} />
      <Path d="M52.7 38H54.3V44H52.7ZM68.7 38H70.3V44H68.7Z" fill={ink.deep} />
      <Path d="M59.5 46.5H63.5L61.5 49Z" fill={ink.coral} />
      <Line d="M61.5 49.5V51.5M42 45L48 46M42 50L48 49M81 45L75 46M81 50L75 49" width={1.2} />
      <Path d="M26 58L36 50H87L97 58Z" fill={ink.mid} />
      <Path d="M43 58V52H80V58Z" fill={ink.deep} />
      <Rect x={30} y={58} width={63} height={38} rx={2} fill={ink.primary} />
      <Path d="M30 58H18L24 67H34ZM93 58H105L99 67H89Z" fill={ink.soft} />
      <Rect x={56} y={58} width={11} height={14} fill={ink.mid} />
      <Path
        d="M46 54a4 4 0 0 1 8 0v7a4 4 0 0 1 -8 0ZM69 54a4 4 0 0 1 8 0v7a4 4 0 0 1 -8 0Z"
        fill={ink.deep}
      />
    </Scene>
  );
}
