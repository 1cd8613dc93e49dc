import { tw } from "@tarvik/theme/tw";
import { Fragment, type ReactNode } from "react";
import { View, type StyleProp, type TextStyle, type ViewStyle } from "react-native";

import { ListItem, ListItemAvatar, ListItemText } from "./ListItem";
import { Separator } from "./Separator";

export interface Feature {
  title?: ReactNode;
  description?: ReactNode;
  illustration?: ReactNode;
  childrenStyle?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<TextStyle>;
  illustrationStyle?: StyleProp<any>;
}

export interface FeatureListProps {
  features: Feature[];
  style?: StyleProp<ViewStyle>;
  itemStyle?: StyleProp<ViewStyle>;
  separator?: boolean;
}

export function FeatureList({ features, style, itemStyle, separator = false }: FeatureListProps) {
  return (
    <View style={style}>
      {features.map((feature, index) => (
        <Fragment key={index}>
          <ListItem style={itemStyle} childrenStyle={[tw`items-start`, feature.childrenStyle]}>
            <ListItemAvatar style={tw`mr-5`} avatarStyle={feature.illustrationStyle}>
              {feature.illustration}
            </ListItemAvatar>
            <ListItemText
              title={feature.title}
              titleStyle={feature.titleStyle}
              text={feature.description}
              textStyle={tw`text-base`}
            />
          </ListItem>
          {separator && index < features.length - 1 && (
            <Separator style={tw`w-full bg-neutral-200`} />
          )}
        </Fragment>
      ))}
    </View>
  );
}
