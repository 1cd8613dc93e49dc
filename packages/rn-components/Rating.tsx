import { formatNumber, useFormatDecimals } from "@tarvik/i18n/numberFormat";
import { tw } from "@tarvik/theme/tw";
import type { ReactNode } from "react";
import { View, type StyleProp, type TextStyle, type ViewStyle } from "react-native";
import type { SvgProps } from "react-native-svg";

import { Skeleton } from "./Skeleton";
import { Star } from "./Star";
import { Text } from "./Text";
import { Paragraph1, Paragraph2 } from "./typography";

export type RatingSize = "xxs" | "xs" | "sm";

export interface RatingProps {
  rating?: number | null;
  reviewCount?: number | string | null;
  /** Shown for a store without reviews. */
  noReviews?: ReactNode;
  size?: RatingSize;
  viewStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  starStyle?: SvgProps;
  children?: (score: { rating: number; reviewCount: number | string }) => ReactNode;
}

const sizes = {
  sm: { view: "", star: "h-4 w-4", Member: Paragraph1, text: "pl-px text-black" },
  xs: { view: "", star: "h-3.5 w-3.5", Member: Paragraph2, text: "pl-0.5 pt-px text-black" },
  xxs: {
    view: "flex-initial p-0",
    star: "h-[14px] w-[14px]",
    Member: Paragraph1,
    text: "text-xs text-black",
  },
};

/** One star with the score and the number of reviews. */
export function Rating({
  rating,
  reviewCount,
  noReviews,
  size = "sm",
  viewStyle,
  textStyle,
  starStyle,
  children,
}: RatingProps) {
  const formatScore = useFormatDecimals({ maxDecimalPlaces: 1 });
  const { view, star, Member, text } = sizes[size];

  let content = noReviews;
  if (reviewCount && typeof rating === "number") {
    content = children ? (
      children({ rating, reviewCount })
    ) : (
      <>
        {formatScore(rating)}{" "}
        <Text style={tw`font-normal text-neutral-800`}>
          ({typeof reviewCount === "number" ? formatNumber(reviewCount) : reviewCount})
        </Text>
      </>
    );
  }
  return (
    <View style={[tw`flex-row items-center ${view}`, viewStyle]}>
      <Star {...tw`${star} text-primary-700`} style={tw`mx-px`} {...starStyle} />
      <Member style={[tw`${text}`, textStyle]}>{content}</Member>
    </View>
  );
}

export interface RatingSkeletonProps {
  size?: RatingSize;
  viewStyle?: StyleProp<ViewStyle>;
}

export function RatingSkeleton({ size = "sm", viewStyle }: RatingSkeletonProps) {
  const small = size === "xs";
  return (
    <View style={[tw`flex-row items-center ${small ? "min-h-5" : "min-h-6"}`, viewStyle]}>
      <Skeleton style={small ? tw`h-3.5 w-3.5` : tw`h-4 w-4`} />
      <Skeleton style={small ? tw`ml-1 h-3.5 w-12` : tw`ml-1 h-4 w-14`} />
    </View>
  );
}
