import { Path, type SvgProps } from "react-native-svg";

import { ink, Line, Scene, Shadow } from "./parts";

/** A shield. */
export function ProtectionIllustration(props: SvgProps) {
  return (
    <Scene {...props}>
      <Shadow width={22} />
      <Path
        d="M60 26C68 32 78 35 88 35V57C88 74 76 85 60 92C44 85 32 74 32 57V35C42 35 52 32 60 26Z"
        fill={ink.primary}
      />
      <Path d="M60 26C68 32 78 35 88 35V57C88 74 76 85 60 92Z" fill={ink.deep} opacity={0.25} />
      <Line d="M47 59L56 68L74 49" width={6} />
    </Scene>
  );
}
