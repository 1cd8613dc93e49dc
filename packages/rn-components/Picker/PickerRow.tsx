import { tw } from "@tarvik/theme/tw";
import Check from "lucide-react-native/icons/check";
import { Pressable, View } from "react-native";

import { Label2 } from "../typography";
import { ROW_HEIGHT } from "./pickerState";
import type { PickerRowProps } from "./pickerTypes";

export const rowRipple = { color: "#DFDFE5" };

export function ItemSeparatorComponent() {
  return <View style={tw`h-px w-full bg-neutral-100`} />;
}

export function defaultRenderItem<Value>({
  item,
  isSelected,
  itemPress,
  mode = "dialog",
}: PickerRowProps<Value>) {
  return (
    <Pressable
      role="option"
      aria-selected={isSelected}
      disabled={item.disabled}
      android_ripple={rowRipple}
      onPress={() => itemPress(item)}
      style={(state) => [
        tw`flex-row items-center justify-between ${mode === "dropdown" ? "px-4" : "px-5"}`,
        { height: ROW_HEIGHT[mode] },
        (state.pressed || (state as { hovered?: boolean }).hovered) && tw`bg-neutral-100`,
      ]}
    >
      <Label2
        numberOfLines={1}
        style={tw`shrink ${isSelected ? "text-primary" : item.disabled ? "text-neutral-700" : ""}`}
      >
        {item.label}
      </Label2>
      {isSelected && <Check {...tw`h-5 w-5 text-primary`} />}
    </Pressable>
  );
}
