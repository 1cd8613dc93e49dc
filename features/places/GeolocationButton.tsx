import { Chip } from "@tarvik/rn-components/Chip";
import { FAB } from "@tarvik/rn-components/FAB";
import { Spinner } from "@tarvik/rn-components/Spinner";
import { theme } from "@tarvik/theme/theme";
import { tw } from "@tarvik/theme/tw";
import LocateFixed from "lucide-react-native/icons/locate-fixed";
import { type StyleProp, View, type ViewStyle } from "react-native";

interface Props {
  state: "active" | "idle" | "loading";
  /** "sm" draws a chip with the label, any other size a round button. */
  size?: string;
  onPress?: () => void;
  label?: string;
  style?: StyleProp<ViewStyle>;
}

/** The "Near me" button. */
export function GeolocationButton({ state, size, onPress, label, style }: Props) {
  const color = theme.color(state === "active" ? "black" : "neutral-700");
  const icon =
    state === "loading" ? (
      <Spinner color={theme.color("black")} />
    ) : (
      <LocateFixed size={20} color={color} />
    );

  if (size === "sm") {
    return (
      <Chip
        icon={<View style={tw`mr-2 h-5 w-5 justify-center`}>{icon}</View>}
        style={[tw`border-0 bg-white shadow-lg`, style]}
        textStyle={{ color }}
        onPress={onPress}
      >
        {label}
      </Chip>
    );
  }
  return (
    <FAB accessibilityLabel={label} onPress={onPress} viewStyle={style}>
      {icon}
    </FAB>
  );
}
