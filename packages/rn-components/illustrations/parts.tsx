import { theme } from "@tarvik/theme/theme";
import type { ReactNode } from "react";
import Svg, { Circle, Ellipse, G, Path, Rect, type SvgProps } from "react-native-svg";

export const ink = {
  primary: theme.color("primary"),
  deep: theme.color("primary-900"),
  mid: theme.color("indigo-300"),
  soft: theme.color("indigo-200"),
  ground: theme.color("primary-200"),
  white: theme.color("white"),
  coral: theme.color("coral-700"),
  sun: theme.color("yellow-700"),
  mint: theme.color("mint-600"),
  green: theme.color("green-700"),
};

/** The round ground that every drawing stands on, 120 units across. */
export function Scene({ children, ...props }: SvgProps) {
  return (
    <Svg viewBox="0 0 120 120" width={120} height={120} {...props}>
      <Circle cx={60} cy={60} r={56} fill={ink.ground} />
      {children}
    </Svg>
  );
}

interface PartProps {
  x?: number;
  y?: number;
  scale?: number;
  color?: string;
}

const place = ({ x = 60, y = 60, scale = 1 }: PartProps) => ({
  transform: `translate(${x} ${y}) scale(${scale})`,
});

export function Shadow({ y = 97, width = 30 }: { y?: number; width?: number }) {
  return <Ellipse cx={60} cy={y} rx={width} ry={4} fill={ink.soft} />;
}

/** A trolley case, 40 by 66 units around its middle. */
export function Suitcase({ color = ink.primary, ...at }: PartProps) {
  return (
    <G {...place(at)}>
      <Path
        d="M-8 -20V-34A3 3 0 0 1 -5 -37H5A3 3 0 0 1 8 -34V-20"
        fill="none"
        stroke={ink.mid}
        strokeWidth={3.5}
      />
      <Circle cx={-11} cy={28} r={4} fill={ink.deep} />
      <Circle cx={11} cy={28} r={4} fill={ink.deep} />
      <Rect x={-20} y={-22} width={40} height={49} rx={8} fill={color} />
      <Rect x={-11} y={-14} width={3.5} height={33} rx={1.75} fill={ink.white} opacity={0.35} />
      <Rect x={-1.75} y={-14} width={3.5} height={33} rx={1.75} fill={ink.white} opacity={0.35} />
      <Rect x={7.5} y={-14} width={3.5} height={33} rx={1.75} fill={ink.white} opacity={0.35} />
    </G>
  );
}

/** A place marker whose tip is at its origin. */
export function Pin({ color = ink.coral, ...at }: PartProps) {
  return (
    <G {...place(at)}>
      <Path d="M0 0C-5 -9 -15 -15 -15 -26A15 15 0 0 1 15 -26C15 -15 5 -9 0 0Z" fill={color} />
      <Circle cx={0} cy={-26} r={5.5} fill={ink.white} />
    </G>
  );
}

/** A round seal, 28 units across, with a sign in it. */
export function Seal({
  sign,
  color = ink.green,
  ...at
}: PartProps & { sign: "check" | "cross" | "alert" }) {
  const signs = {
    check: "M-5.5 0.5L-1.5 4.5L6 -4",
    cross: "M-4.5 -4.5L4.5 4.5M4.5 -4.5L-4.5 4.5",
    alert: "M0 -6V1M0 5.5V5.6",
  };
  return (
    <G {...place(at)}>
      <Circle r={16} fill={ink.white} />
      <Circle r={13} fill={color} />
      <Line d={signs[sign]} />
    </G>
  );
}

export function Line({
  d,
  color = ink.white,
  width = 3,
}: {
  d: string;
  color?: string;
  width?: number;
}) {
  return (
    <Path
      d={d}
      fill="none"
      stroke={color}
      strokeWidth={width}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  );
}

/** A white card with soft corners. */
export function Card({
  x,
  y,
  width,
  height,
  children,
}: {
  x: number;
  y: number;
  width: number;
  height: number;
  children?: ReactNode;
}) {
  return (
    <>
      <Rect x={x} y={y + 2} width={width} height={height} rx={8} fill={ink.soft} />
      <Rect x={x} y={y} width={width} height={height} rx={8} fill={ink.white} />
      {children}
    </>
  );
}
