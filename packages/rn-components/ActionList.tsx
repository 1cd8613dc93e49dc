import { Fragment, type ComponentType, type ReactNode } from "react";
import { View, type ColorValue, type StyleProp, type ViewStyle } from "react-native";

import { ListItemButton, ListItemIcon, ListItemText } from "./ListItem";
import { Separator } from "./Separator";

export interface Action {
  label: ReactNode;
  description?: ReactNode;
  color?: ColorValue;
  icon?: ReactNode;
  badge?: ReactNode;
  onPress?: () => void;
  /** A component to put around the row. */
  Wrapper?: ComponentType<{ children: ReactNode }>;
}

export interface ActionListProps {
  actions: Action[];
  style?: StyleProp<ViewStyle>;
  itemStyle?: StyleProp<ViewStyle>;
  separatorStyle?: StyleProp<ViewStyle>;
}

export function ActionList({ actions, style, itemStyle, separatorStyle }: ActionListProps) {
  return (
    <View style={style}>
      {actions.map(
        ({ label, description, color, icon, badge, onPress, Wrapper = Fragment }, index) => (
          <Fragment key={index}>
            <Wrapper>
              <ListItemButton style={itemStyle} onPress={onPress}>
                {icon ? <ListItemIcon>{icon}</ListItemIcon> : null}
                <ListItemText
                  title={label}
                  titleNumberOfLines={2}
                  titleStyle={color ? { color } : undefined}
                  text={description}
                />
                {badge}
              </ListItemButton>
            </Wrapper>
            {index < actions.length - 1 && (
              <View style={separatorStyle}>
                <Separator />
              </View>
            )}
          </Fragment>
        ),
      )}
    </View>
  );
}
