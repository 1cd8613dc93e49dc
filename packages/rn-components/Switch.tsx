import { tw } from "@tarvik/theme/tw";
import Check from "lucide-react-native/icons/check";
import { Platform } from "react-native";

import { lightImpact } from "./lightImpact";
import { SmallPressable } from "./SmallPressable";
import { TransitionView } from "./TransitionView";

export interface SwitchProps {
  active?: boolean;
  onPress?: () => void;
  testID?: string;
  label?: string;
  /** The id of the text that labels it. */
  labelledBy?: string;
}

const slide = { transitionProperty: "left", transitionDuration: "150ms" };

export function Switch({ active = false, onPress, testID, label, labelledBy }: SwitchProps) {
  const labels =
    Platform.OS === "web"
      ? { "aria-labelledby": labelledBy }
      : { accessibilityLabelledBy: labelledBy };
  return (
    <SmallPressable
      room={12}
      testID={testID}
      role="switch"
      aria-checked={active}
      accessibilityLabel={label}
      {...labels}
      onPress={() => {
        if (!onPress) return;
        onPress();
        lightImpact();
      }}
      style={tw`h-5 w-8 items-center justify-center rounded-full p-px ${active ? "bg-primary-700" : "bg-neutral-300"}`}
    >
      <TransitionView
        style={[
          tw`absolute top-px h-[18px] w-[18px] items-center justify-center rounded-full bg-white shadow-sm`,
          slide,
          { left: active ? 13 : 1 },
        ]}
      >
        {active && <Check strokeWidth={3} {...tw`h-3 w-3 text-primary-700`} />}
      </TransitionView>
    </SmallPressable>
  );
}
