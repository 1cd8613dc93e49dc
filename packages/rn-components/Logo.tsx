import { tw } from "@tarvik/theme/tw";
import Svg, { Path, type SvgProps } from "react-native-svg";

import { MARK_BODY, MARK_HANDLE } from "./brandMark";

// The letters of the name as shapes, so that they don't need a font.
const WORDMARK = [
  "M47.7 27Q44.5 27 43 25.4Q41.5 23.9 41.5 20.8L41.5 6.6L46.3 4.8L46.3 21Q46.3 22.1 46.9 22.6Q47.5 23.1 48.8 23.1Q49.3 23.1 49.7 23.1Q50.1 23 50.5 22.8L50.5 26.5Q50.1 26.7 49.3 26.8Q48.6 27 47.7 27",
  "M50.5 13.9L38.5 13.9L38.5 10.3L50.5 10.3",
  "M68 26.6L63.2 26.6Q63 25.9 62.9 25.1Q62.8 24.3 62.8 23.2L62.7 23.2L62.7 15.5Q62.7 14.5 62 14Q61.4 13.4 60.1 13.4Q58.9 13.4 58.2 13.8Q57.4 14.3 57.2 15.1L52.6 15.1Q53 12.8 54.9 11.4Q56.9 10 60.3 10Q63.8 10 65.6 11.5Q67.5 13.1 67.5 16L67.5 23.2Q67.5 24 67.6 24.9Q67.7 25.7 68 26.6",
  "M57.5 26.9Q55 26.9 53.6 25.7Q52.2 24.5 52.2 22.4Q52.2 20.1 53.9 18.7Q55.6 17.4 58.6 16.9L63.4 16.3L63.4 19.1L59.5 19.7Q58.2 19.9 57.6 20.4Q57 20.9 57 21.8Q57 22.6 57.5 23Q58.1 23.4 59.1 23.4Q60.6 23.4 61.6 22.6Q62.7 21.8 62.7 20.7L63.1 23.2Q62.4 25.1 61 26Q59.5 26.9 57.5 26.9",
  "M75.5 26.6L70.7 26.6L70.7 10.3L75.4 10.3L75.4 14.1L75.5 14.1L75.5 26.6",
  "M75.5 18.1L75 14.2Q75.6 12.1 76.9 11.1Q78.3 10 80.2 10Q80.8 10 81.1 10.1L81.1 14.6Q80.9 14.5 80.7 14.5Q80.4 14.5 79.9 14.5Q77.6 14.5 76.5 15.3Q75.5 16.1 75.5 18.1",
  "M92 26.6L87.3 26.6L80.9 10.3L86.1 10.3L91.1 25.5L88.4 25.5L93.4 10.3L98.4 10.3",
  "M104.6 26.6L99.8 26.6L99.8 10.3L104.6 10.3L104.6 26.6",
  "M104.7 8.1L99.6 8.1L99.6 2.9L104.7 2.9",
  "M112.7 26.6L107.9 26.6L107.9 3.6L112.7 3.6L112.7 26.6",
  "M124.1 26.6L118.4 26.6L111.6 18.1L118.2 10.3L123.8 10.3L116 18.9L116.2 17.4",
].join("");

/** The brand's mark and name, in the primary colour by default. */
export function Logo(props: SvgProps) {
  const look: SvgProps = { ...tw`text-primary`, ...props };
  return (
    <Svg viewBox="4 -1 120 33" accessibilityRole="image" accessibilityLabel="Tarvik" {...look}>
      <Path d={MARK_BODY} fill={look.color} fillRule="evenodd" />
      <Path
        d={MARK_HANDLE}
        fill="none"
        stroke={look.color}
        strokeWidth={2.8}
        strokeLinecap="round"
      />
      <Path d={WORDMARK} fill={look.color} />
    </Svg>
  );
}
