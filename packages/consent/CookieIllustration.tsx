import { ink, Line, Scene, Shadow } from "@tarvik/rn-components/illustrations/parts";
import { Circle, Path } from "react-native-svg";

/** A bitten cookie. */
export function CookieIllustration() {
  return (
    <Scene width={96} height={96} aria-hidden>
      <Shadow width={26} />
      <Path
        d="M60 26A33 33 0 1 0 93 59A11 11 0 0 1 80 48A11 11 0 0 1 69 37A11 11 0 0 1 60 26Z"
        fill={ink.sun}
      />
      <Circle cx={47} cy={47} r={4.5} fill={ink.deep} />
      <Circle cx={63} cy={57} r={3.5} fill={ink.deep} />
      <Circle cx={46} cy={68} r={3.5} fill={ink.deep} />
      <Circle cx={66} cy={75} r={4.5} fill={ink.deep} />
      <Line d="M85 30V30.1M92 38V38.1" color={ink.sun} width={5} />
    </Scene>
  );
}
