import type { StyleProp, ViewStyle } from "react-native";

export interface IframeProps {
  uri: string;
  style?: StyleProp<ViewStyle>;
  onLoadEnd?: () => void;
}
