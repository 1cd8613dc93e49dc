import Svg, { Path, type SvgProps } from "react-native-svg";

/** A star with soft points. */
export function Star({ color, ...props }: SvgProps) {
  return (
    <Svg viewBox="0 0 24 24" {...props}>
      <Path
        d="M12 3.4 14.6 8.9 20.6 9.7 16.2 13.9 17.3 19.9 12 17 6.7 19.9 7.8 13.9 3.4 9.7 9.4 8.9Z"
        fill={color}
        stroke={color}
        strokeWidth={2.4}
        strokeLinejoin="round"
      />
    </Svg>
  );
}
