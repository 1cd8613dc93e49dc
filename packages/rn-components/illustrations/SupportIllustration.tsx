import { Path, type SvgProps } from "react-native-svg";

import { ink, Line, Scene } from "./parts";

/** Two speech bubbles. */
export function SupportIllustration(props: SvgProps) {
  return (
    <Scene {...props}>
      <Path
        d="M34 30H70A10 10 0 0 1 80 40V56A10 10 0 0 1 70 66H46L34 76V66A10 10 0 0 1 24 56V40A10 10 0 0 1 34 30Z"
        fill={ink.primary}
      />
      <Path
        d="M58 54H86A10 10 0 0 1 96 64V78A10 10 0 0 1 86 88V97L75 88H58A10 10 0 0 1 48 78V64A10 10 0 0 1 58 54Z"
        fill={ink.white}
      />
      <Line d="M37 44H62" color={ink.mid} width={4} />
      <Line d="M60 71V71.1M72 71V71.1M84 71V71.1" color={ink.primary} width={6} />
    </Scene>
  );
}
