import { theme } from "@tarvik/theme/theme";
import { tw } from "@tarvik/theme/tw";
import { Animated } from "react-native";
import Svg, { Path } from "react-native-svg";

import { MARK_BODY, MARK_HANDLE } from "./brandMark";
import { VectorAnimationView, type VectorAnimation } from "./VectorAnimationView";

// The bag swings from its handle, as if carried, with a small lift at each step.
const carriedBag: VectorAnimation = {
  duration: 1600,
  Drawing: ({ progress }) => {
    const rotate = progress.interpolate({
      inputRange: [0, 0.125, 0.25, 0.375, 0.5, 0.625, 0.75, 0.875, 1],
      outputRange: ["0deg", "7deg", "10deg", "7deg", "0deg", "-7deg", "-10deg", "-7deg", "0deg"],
    });
    const lift = progress.interpolate({
      inputRange: [0, 0.125, 0.25, 0.375, 0.5, 0.625, 0.75, 0.875, 1],
      outputRange: [1, 0.5, 0, 0.5, 1, 0.5, 0, 0.5, 1].map((share) => share * -1.5),
    });
    return (
      <Animated.View
        style={[
          tw`h-full w-full items-center justify-center`,
          { transformOrigin: "50% 25%", transform: [{ translateY: lift }, { rotate }] },
        ]}
      >
        <Svg width="62%" height="62%" viewBox="0 0 32 32">
          <Path d={MARK_BODY} fill={theme.color("white")} fillRule="evenodd" />
          <Path
            d={MARK_HANDLE}
            fill="none"
            stroke={theme.color("white")}
            strokeWidth={2.8}
            strokeLinecap="round"
          />
        </Svg>
      </Animated.View>
    );
  },
};

/** The brand mark in motion, `size` units across. */
export function LogoAnimation({ size }: { size: number }) {
  return (
    <VectorAnimationView
      source={carriedBag}
      autoPlay
      loop
      style={[
        tw`overflow-hidden bg-primary`,
        { width: size, height: size, borderRadius: size / 5 },
      ]}
    />
  );
}
