import MapPin from "lucide-react-native/icons/map-pin";
import type { ReactNode } from "react";
import { FlatList, type FlatListProps, type StyleProp, type ViewStyle } from "react-native";

import { ListItemButton, ListItemIcon, ListItemText } from "./ListItem";

export interface PlaceRecord {
  id: string;
  title?: string;
  subtitle?: string;
}

export interface PlaceListItemProps extends PlaceRecord {
  icon?: ReactNode;
  onPress?: (place: PlaceRecord) => void;
  style?: StyleProp<ViewStyle>;
}

export function PlaceListItem({ id, icon, title, subtitle, onPress, style }: PlaceListItemProps) {
  return (
    <ListItemButton style={style} onPress={() => onPress?.({ id, title, subtitle })}>
      <ListItemIcon>{icon ?? <MapPin />}</ListItemIcon>
      <ListItemText title={title} titleNumberOfLines={1} text={subtitle} textNumberOfLines={1} />
    </ListItemButton>
  );
}

export interface PlaceListProps extends Omit<FlatListProps<PlaceListItemProps>, "renderItem"> {
  itemStyle?: StyleProp<ViewStyle>;
}

export function PlaceList({ itemStyle, ...props }: PlaceListProps) {
  return (
    <FlatList
      keyExtractor={({ id }) => id}
      // While the keyboard is open, a tap on a place selects it at once. A tap elsewhere closes the
      // keyboard.
      keyboardShouldPersistTaps="handled"
      {...props}
      renderItem={({ item }) => <PlaceListItem {...item} style={itemStyle} />}
    />
  );
}
