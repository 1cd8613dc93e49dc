import { G, Path } from "react-native-svg";

/** Letters drawn as single lines, ten units high, each with its width. */
const GLYPHS: Record<string, [width: number, path: string]> = {
  A: [8, "M0 10L4 0L8 10M1.4 6.7H6.6"],
  B: [6, "M0 0V10H3.3C5 10 6 9 6 7.4S5 4.8 3.3 4.8H0M0 0H3C4.6 0 5.5.9 5.5 2.4S4.6 4.8 3 4.8"],
  C: [7, "M7 1.9C6.2.7 5 0 3.8 0C1.6 0 0 2.1 0 5S1.6 10 3.8 10C5 10 6.2 9.3 7 8.1"],
  D: [7, "M0 0V10H2.6C5.4 10 7 8 7 5S5.4 0 2.6 0Z"],
  E: [5, "M5 0H0V10H5M0 4.9H4.4"],
  I: [0, "M0 0V10"],
  J: [4.5, "M4.5 0V7.2C4.5 9 3.6 10 2.2 10C1.1 10 .3 9.5 0 8.6"],
  M: [8.5, "M0 10V0L4.25 6L8.5 0V10"],
  P: [6, "M0 10V0H3C4.9 0 6 1.2 6 3S4.9 6 3 6H0"],
  R: [6, "M0 10V0H3C4.9 0 6 1.1 6 2.8S4.9 5.6 3 5.6H0M3 5.6L6 10"],
  S: [
    6.4,
    "M6.2 1.8C5.4.6 4.4 0 3.2 0C1.6 0 .4 1 .4 2.5C.4 5.9 6.4 4 6.4 7.4C6.4 9 5 10 3.3 10S.8 9.4 0 8.1",
  ],
  V: [8, "M0 0L4 10L8 0"],
  X: [7, "M0 0L7 10M7 0L0 10"],
  a: [5, "M5 3.4V10M5 6.7C5 8.7 4 10 2.5 10S0 8.6 0 6.7S1 3.4 2.5 3.4S5 4.7 5 6.7Z"],
  l: [0, "M0 0V10"],
  y: [5, "M0 3.4L2.7 9.7M5.2 3.4L2.2 11.6C1.8 12.7 1.2 13 .2 13"],
};

interface LetteringProps {
  text: string;
  x: number;
  y: number;
  /** The height of capital letters. */
  size: number;
  color: string;
  /** The width of the lines for letters that are ten units high. */
  weight?: number;
  slant?: number;
  gap?: number;
}

/** Draws a brand's name as lines, so that it doesn't have to wait for a font. */
export function Lettering({
  text,
  x,
  y,
  size,
  color,
  weight = 1.9,
  slant = 0,
  gap = 3,
}: LetteringProps) {
  let at = 0;
  const letters = [...text].map((letter, index) => {
    const [width, d] = GLYPHS[letter] ?? [0, ""];
    const left = at;
    at += width + gap;
    return <Path key={index} d={d} transform={`translate(${left} 0)`} />;
  });
  return (
    <G
      transform={`translate(${x} ${y}) scale(${size / 10}) skewX(${-slant})`}
      fill="none"
      stroke={color}
      strokeWidth={weight}
    >
      {letters}
    </G>
  );
}
