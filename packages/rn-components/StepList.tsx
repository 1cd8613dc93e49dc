import { tw } from "@tarvik/theme/tw";
import type { ReactNode } from "react";
import { View, type StyleProp, type TextStyle, type ViewStyle } from "react-native";

import { ListItem, ListItemAvatar, ListItemText } from "./ListItem";
import { Paragraph1 } from "./typography";

export interface Step {
  title?: ReactNode;
  description?: ReactNode;
  illustration?: ReactNode;
}

export interface StepListProps {
  steps: Step[];
  style?: StyleProp<ViewStyle>;
  showStepNumbers?: boolean;
  itemStyle?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<TextStyle>;
  textStyle?: StyleProp<TextStyle>;
  avatarStyle?: StyleProp<any>;
  listItemAvatarStyle?: StyleProp<ViewStyle>;
}

export function StepList({
  steps,
  style,
  showStepNumbers = true,
  itemStyle,
  titleStyle,
  textStyle,
  avatarStyle,
  listItemAvatarStyle,
}: StepListProps) {
  return (
    <View style={style}>
      {steps.map(({ title, description, illustration }, index) => (
        <ListItem key={index} style={itemStyle}>
          <ListItemAvatar
            style={[tw`mr-5 self-start`, listItemAvatarStyle]}
            avatarStyle={avatarStyle}
          >
            {illustration}
          </ListItemAvatar>
          {showStepNumbers && (
            <Paragraph1 style={tw`mr-1.5 self-start font-semibold text-black`}>
              {index + 1}.
            </Paragraph1>
          )}
          <ListItemText
            title={title}
            titleStyle={titleStyle}
            text={description}
            textStyle={[tw`text-base`, textStyle]}
          />
        </ListItem>
      ))}
    </View>
  );
}
