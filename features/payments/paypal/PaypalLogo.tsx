import Svg from "react-native-svg";

import { Lettering } from "../Lettering";

/** PayPal's word mark. */
export function PaypalLogo({ width, height }: { width: number; height: number }) {
  return (
    <Svg width={width} height={height} viewBox="0 0 69 22">
      <Lettering text="Pay" x={4} y={3} size={13} color="#003087" weight={2.7} slant={10} />
      <Lettering text="Pal" x={37.5} y={3} size={13} color="#0070E0" weight={2.7} slant={10} />
    </Svg>
  );
}
