import { Path, Rect, type SvgProps } from "react-native-svg";

import { ink, Line, Scene, Seal } from "./parts";

/** A phone that shows a code to scan. */
export function CodeIllustration(props: SvgProps) {
  return (
    <Scene {...props}>
      <Rect x={36} y={18} width={48} height={84} rx={9} fill={ink.deep} />
      <Rect x={40} y={22} width={40} height={76} rx={6} fill={ink.white} />
      <Path
        d="M46 36H57V47H46ZM49.5 39.5V43.5H53.5V39.5ZM63 36H74V47H63ZM66.5 39.5V43.5H70.5V39.5ZM46 53H57V64H46ZM49.5 56.5V60.5H53.5V56.5ZM62 52H66V56H62ZM70 52H74V58H70ZM64 60H70V64H64Z"
        fill={ink.primary}
        fillRule="evenodd"
      />
      <Line d="M47 76H73M52 84H68" color={ink.soft} width={4} />
      <Seal sign="check" x={84} y={84} />
    </Scene>
  );
}
