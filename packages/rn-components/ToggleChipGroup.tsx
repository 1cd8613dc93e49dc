import { tw } from "@tarvik/theme/tw";
import { useState } from "react";
import { View, type StyleProp, type ViewStyle } from "react-native";

import { ChipGroup, type ChipGroupProps } from "./ChipGroup";
import { Switch } from "./Switch";
import { Paragraph1 } from "./typography";

export interface ToggleChipGroupProps<Value> {
  title: string;
  subTitle?: string;
  style?: StyleProp<ViewStyle>;
  chipGroupProps: ChipGroupProps<Value>;
  initToggleValue?: boolean;
}

/** A switch that shows a group of chips. When it is switched off, no chip is selected any more. */
export function ToggleChipGroup<Value>({
  title,
  subTitle,
  style,
  chipGroupProps,
  initToggleValue = false,
}: ToggleChipGroupProps<Value>) {
  const [on, setOn] = useState(initToggleValue);
  const toggle = () => {
    setOn(!on);
    if (on) chipGroupProps.onSelect([]);
  };
  return (
    <View style={[tw`p-5`, style]}>
      <View style={tw`mb-4 flex flex-row justify-between`}>
        <View style={tw`ml-2 flex-1`}>
          <Paragraph1 style={tw`font-semibold`}>{title}</Paragraph1>
          {subTitle ? <Paragraph1 style={tw`text-neutral-800`}>{subTitle}</Paragraph1> : null}
        </View>
        <Switch active={on} onPress={toggle} label={title} />
      </View>
      {on && <ChipGroup {...chipGroupProps} />}
    </View>
  );
}
