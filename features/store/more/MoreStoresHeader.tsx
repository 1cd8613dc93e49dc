import { type StyleProp, type TextStyle, View, type ViewStyle } from "react-native";

import { SmallPressable } from "@tarvik/rn-components/SmallPressable";
import { Label2, Paragraph2, Title5 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

interface HeaderProps {
  title: string;
  description?: string;
  cta?: string;
  ctaOnPress?: () => void;
  style?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<TextStyle>;
}

export function MoreStoresHeader({
  title,
  description,
  cta,
  ctaOnPress,
  style,
  titleStyle,
}: HeaderProps) {
  return (
    <View style={[tw`flex-row items-center justify-between gap-3`, style]}>
      <View style={tw`shrink`}>
        <Title5 level={2} numberOfLines={2} style={[tw`text-left text-black`, titleStyle]}>
          {title}
        </Title5>
        {description ? <Paragraph2 style={tw`text-neutral-800`}>{description}</Paragraph2> : null}
      </View>
      {cta ? (
        <SmallPressable accessibilityRole="button" onPress={ctaOnPress} room={12}>
          <Label2 style={tw`text-primary`}>{cta}</Label2>
        </SmallPressable>
      ) : null}
    </View>
  );
}
