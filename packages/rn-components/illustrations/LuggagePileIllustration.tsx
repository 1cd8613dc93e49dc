import type { SvgProps } from "react-native-svg";

import { ink, Scene, Shadow, Suitcase } from "./parts";

/** A pile of suitcases. */
export function LuggagePileIllustration(props: SvgProps) {
  return (
    <Scene {...props}>
      <Shadow width={38} />
      <Suitcase x={60} y={48} scale={0.72} color={ink.sun} />
      <Suitcase x={40} y={72} scale={0.8} />
      <Suitcase x={78} y={74} scale={0.72} color={ink.coral} />
    </Scene>
  );
}
