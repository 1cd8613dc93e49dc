import { tw } from "@tarvik/theme/tw";
import { Animated } from "react-native";

import { CarriedBag, SWING } from "./carriedBag";
import { VectorAnimationView, type VectorAnimation } from "./VectorAnimationView";

const times = SWING.degrees.map((_, index, { length }) => index / (length - 1));

const carriedBag: VectorAnimation = {
  duration: SWING.duration,
  Drawing: ({ progress }) => {
    const rotate = progress.interpolate({
      inputRange: times,
      outputRange: SWING.degrees.map((degrees) => `${degrees}deg`),
    });
    const translateY = progress.interpolate({ inputRange: times, outputRange: SWING.lifts });
    return (
      <Animated.View
        style={[
          tw`h-full w-full items-center justify-center`,
          { transformOrigin: SWING.origin, transform: [{ translateY }, { rotate }] },
        ]}
      >
        <CarriedBag />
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
