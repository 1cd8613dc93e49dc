import { tw } from "@tarvik/theme/tw";
import { View, type StyleProp, type ViewStyle } from "react-native";

import { LogoAnimation } from "./LogoAnimation";

export interface LoaderProps {
  size?: number;
  viewStyle?: StyleProp<ViewStyle>;
}

export function Loader({ size = 42, viewStyle }: LoaderProps) {
  return (
    <View aria-busy style={[tw`items-center`, viewStyle]}>
      <LogoAnimation size={size} />
    </View>
  );
}
