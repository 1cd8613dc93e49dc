import { Text } from "@tarvik/rn-components/Text";
import { theme } from "@tarvik/theme/theme";
import { tw } from "@tarvik/theme/tw";
import type { LucideIcon } from "lucide-react-native";
import Award from "lucide-react-native/icons/award";
import Clock from "lucide-react-native/icons/clock";
import Flame from "lucide-react-native/icons/flame";
import Star from "lucide-react-native/icons/star";
import { Fragment } from "react";
import { ScrollView, View, type StyleProp, type ViewStyle } from "react-native";

import { isHighlyRatedTag, isKnownStoreTag, type StoreTagType } from "./storeTags";
import { useStoreTagTranslation } from "./useStoreTagTranslation";

export const StoreTagTypeToIcon: Record<StoreTagType, LucideIcon> = {
  dedodevuvo: Award,
  featured: Award,
  loyalty_program_level_3: Award,
  highly_rated: Star,
  most_popular: Flame,
  open_24_7: Clock,
  open_late: Clock,
};

export interface StoreTagProps {
  /** The tag's key. If the app doesn't know it, nothing is shown. */
  type: string;
  viewStyle?: StyleProp<ViewStyle>;
}

export function StoreTag({ type, viewStyle }: StoreTagProps) {
  const text = useStoreTagTranslation(type);
  if (!text || !isKnownStoreTag(type)) return null;
  const Icon = StoreTagTypeToIcon[type];

  if (isHighlyRatedTag(type)) {
    return (
      <View
        testID="StoreTag"
        style={[tw`flex-row items-center self-start rounded-sm bg-gold-50 px-2 py-1.5`, viewStyle]}
      >
        <Icon size={16} color={theme.color("gold-700")} />
        <Text style={tw`ml-1 text-xs font-semibold text-black`}>{text}</Text>
      </View>
    );
  }
  return (
    <View testID="StoreTag" style={[tw`flex-row items-center`, viewStyle]}>
      <View style={tw`h-4 w-4 items-center justify-center rounded-full`}>
        <Icon size={16} color={theme.color("neutral-800")} />
      </View>
      <Text style={tw`ml-1 text-xs text-black`}>{text}</Text>
    </View>
  );
}

export interface StoreTagListProps {
  tags: StoreTagProps[];
  style?: StyleProp<ViewStyle>;
}

export function StoreTagList({ tags, style }: StoreTagListProps) {
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={[tw`items-center py-2`, style]}
    >
      {tags
        .filter(({ type }) => isKnownStoreTag(type))
        .map((tag, index) => (
          <Fragment key={tag.type}>
            {index > 0 && <Text style={tw`ml-0.5 text-xs text-neutral-800`}>・</Text>}
            <StoreTag {...tag} />
          </Fragment>
        ))}
    </ScrollView>
  );
}
