import { Extrapolation, interpolate } from "react-native-reanimated";

type Transforms = ({ translateX: number } | { translateY: number } | { rotate: string })[];

export function toRad(degrees: number) {
  "worklet";
  return (degrees * Math.PI) / 180;
}

/** Applies `transforms` around this point instead of the centre. */
export function transformOrigin({ x, y }: { x: number; y: number }, transforms: Transforms) {
  "worklet";
  return [
    { translateX: x },
    { translateY: y },
    ...transforms,
    { translateX: -x },
    { translateY: -y },
  ];
}

/**
 * One of the two bars of a sheet's handle. Together they point up at index 0, are flat at 1 and
 * point down at 2.
 */
export function chevronBar(index: number, side: "left" | "right") {
  "worklet";
  const direction = side === "left" ? 1 : -1;
  const steps = [0, 1, 2];
  const y = interpolate(index, steps, [-1, 0, 1], Extrapolation.CLAMP);
  const degrees = interpolate(index, steps, [-11, 0, 11], Extrapolation.CLAMP);
  return transformOrigin({ x: 0, y }, [
    { rotate: `${toRad(degrees * direction)}rad` },
    { translateX: -11 * direction },
  ]);
}
