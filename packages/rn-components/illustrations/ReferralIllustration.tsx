import { Path, Rect, type SvgProps } from "react-native-svg";

import { ink, Line, Scene, Shadow } from "./parts";

/** A present with its bow. */
export function ReferralIllustration(props: SvgProps) {
  return (
    <Scene {...props}>
      <Shadow y={96} width={34} />
      <Rect x={34} y={56} width={52} height={38} rx={6} fill={ink.primary} />
      <Rect x={29} y={46} width={62} height={14} rx={5} fill={ink.mid} />
      <Rect x={54.5} y={46} width={11} height={48} fill={ink.sun} />
      <Path
        d="M60 45C50 45 40 41 42 33C44 26 56 30 60 45C64 30 76 26 78 33C80 41 70 45 60 45Z"
        fill="none"
        stroke={ink.sun}
        strokeWidth={5}
        strokeLinejoin="round"
      />
      <Line d="M24 34V40M21 37H27M96 28V34M93 31H99" color={ink.coral} />
    </Scene>
  );
}
