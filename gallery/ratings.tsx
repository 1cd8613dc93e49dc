import { Badge } from "@tarvik/rn-components/Badge";
import { DataDisplay, DataDisplaySkeleton } from "@tarvik/rn-components/DataDisplay";
import { Rating, RatingSkeleton } from "@tarvik/rn-components/Rating";
import { RatingStars } from "@tarvik/rn-components/RatingStars";
import { Separator } from "@tarvik/rn-components/Separator";
import { Tag, type TagColor } from "@tarvik/rn-components/Tag";
import { tw } from "@tarvik/theme/tw";
import Clock from "lucide-react-native/icons/clock";
import { useState } from "react";
import { View } from "react-native";

import { Case, Page } from "./_layout";

const tagColors: TagColor[] = [
  ...(["grey", "red", "yellow", "purple", "purpleFilled"] as const),
  ...(["pink", "blue", "green", "primary", "mint"] as const),
];

export default function RatingsPage() {
  const [score, setScore] = useState(0);
  return (
    <Page title="Ratings, tags, badges">
      <Case name="RatingStars: 3.2, 4.5, 5">
        <RatingStars ratingScore={3.2} max={5} size={16} />
        <RatingStars ratingScore={4.5} max={5} size={32} />
        <RatingStars ratingScore={5} max={5} />
      </Case>
      <Case name="RatingStars: selectable">
        <RatingStars ratingScore={score} max={5} size={56} onPress={setScore} />
      </Case>
      <Case name="Rating: sm, xs, xxs, without reviews">
        <Rating rating={4.75} reviewCount={1234} />
        <Rating rating={4.75} reviewCount="500+" size="xs" />
        <Rating rating={4} reviewCount={12} size="xxs" />
        <Rating rating={null} reviewCount={0} noReviews="New" />
      </Case>
      <Case name="RatingSkeleton">
        <RatingSkeleton />
        <RatingSkeleton size="xs" />
      </Case>
      <Case name="Tag">
        <View style={tw`flex-row flex-wrap items-center gap-2`}>
          {tagColors.map((color) => (
            <Tag key={color} color={color} text="Confirmed" />
          ))}
          <Tag disabled text="Disabled" />
          {tagColors.map((color) => (
            <Tag key={color} color={color} size="xs" text="24 hours" />
          ))}
        </View>
      </Case>
      <Case name="Badge">
        <View style={tw`flex-row items-center gap-x-3`}>
          <Badge text="New" />
          <Badge />
        </View>
      </Case>
      <Separator />
      <Case name="DataDisplay">
        <View style={tw`flex-row gap-x-8`}>
          <DataDisplay icon={<Clock />} label="Drop-off" value="Mon, 4 May, 10:00" />
          <DataDisplaySkeleton hasIcon hasValue />
        </View>
      </Case>
    </Page>
  );
}
