import { Path, Rect, type SvgProps } from "react-native-svg";

import { ink, Scene, Shadow, Suitcase } from "./parts";

/** A case in front of a shop with its awning. */
export function HandOverIllustration(props: SvgProps) {
  return (
    <Scene {...props}>
      <Shadow y={96} width={42} />
      <Rect x={26} y={44} width={62} height={50} rx={3} fill={ink.white} />
      <Rect x={34} y={58} width={22} height={20} rx={3} fill={ink.soft} />
      <Rect x={63} y={58} width={18} height={36} rx={2} fill={ink.mid} />
      <Path d="M26 30H88L93 46H21Z" fill={ink.coral} />
      <Path d="M38.4 30H50.8L50 46H35.4ZM63.2 30H75.6L78.6 46H64Z" fill={ink.white} />
      <Path
        d="M21 46A7.2 7.2 0 0 0 35.4 46A7.2 7.2 0 0 0 49.8 46A7.2 7.2 0 0 0 64.2 46A7.2 7.2 0 0 0 78.6 46A7.2 7.2 0 0 0 93 46Z"
        fill={ink.coral}
      />
      <Suitcase x={84} y={77} scale={0.62} />
    </Scene>
  );
}
