import { theme } from "@tarvik/theme/theme";
import { tw } from "@tarvik/theme/tw";
import { Pressable, View } from "react-native";

import { Star } from "./Star";

export interface RatingStarsProps {
  ratingScore: number;
  max: number;
  size?: number;
  color?: string;
  /** If set, the stars can be pressed. The leftmost star is 1. */
  onPress?: (score: number) => void;
}

export function RatingStars({
  ratingScore,
  max,
  size = 12,
  color = theme.color("primary-700"),
  onPress,
}: RatingStarsProps) {
  const stars = Array.from({ length: max }, (_, index) => {
    const lit = index < Math.floor(ratingScore);
    const half = !lit && index < ratingScore;
    const star = (
      <View style={tw`ml-0.5`}>
        <Star width={size} height={size} color={lit ? color : theme.color("neutral-300")} />
        {half && (
          <View style={tw`absolute w-1/2 items-start overflow-hidden`}>
            <Star width={size} height={size} color={color} />
          </View>
        )}
      </View>
    );
    if (!onPress) return <View key={index}>{star}</View>;
    return (
      <Pressable
        key={index}
        accessibilityRole="radio"
        aria-checked={index + 1 === ratingScore}
        accessibilityLabel={`${index + 1} / ${max}`}
        onPress={() => onPress(index + 1)}
        style={tw`ml-0.5`}
      >
        {star}
      </Pressable>
    );
  });
  return onPress ? (
    <View accessibilityRole="radiogroup" style={tw`flex-row`}>
      {stars}
    </View>
  ) : (
    <View
      accessible
      accessibilityRole="image"
      accessibilityLabel={`${ratingScore} / ${max}`}
      style={tw`flex-row`}
    >
      {stars}
    </View>
  );
}
