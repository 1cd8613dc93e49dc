import { tw } from "@tarvik/theme/tw";
import CircleCheck from "lucide-react-native/icons/circle-check";
import { Pressable, View, type StyleProp, type ViewStyle } from "react-native";

import { Form, type FormFieldProps } from "./Form";
import { Text } from "./Text";
import { TransitionView } from "./TransitionView";

export interface RadioCardOption<Value = string> {
  id: string;
  label: string;
  description?: string;
  /** What `onChange` gets when the card is pressed. */
  value: Value;
  style?: StyleProp<ViewStyle>;
}

export interface RadioCardListProps<Value> extends Pick<
  FormFieldProps,
  "label" | "message" | "messageStyle" | "onPressMessage"
> {
  /** The id of the selected card. */
  value?: string;
  onChange: (value: Value) => void;
  options: RadioCardOption<Value>[];
}

/** A list of cards with a label. One of them can be selected. */
export function FormRadioCardList<Value>({
  value,
  onChange,
  options,
  ...frame
}: RadioCardListProps<Value>) {
  return (
    <Form {...frame}>
      <View role="radiogroup" accessibilityLabel={frame.label} style={tw`gap-y-4`}>
        {options.map((option) => (
          <RadioCard
            key={option.id}
            option={option}
            selected={option.id === value}
            onPress={() => onChange(option.value)}
          />
        ))}
      </View>
    </Form>
  );
}

export const RadioCardList = FormRadioCardList;

interface RadioCardProps {
  option: RadioCardOption<unknown>;
  selected: boolean;
  onPress: () => void;
}

const fill = { transitionProperty: "backgroundColor", transitionDuration: "150ms" };

function RadioCard({ option, selected, onPress }: RadioCardProps) {
  return (
    <TransitionView
      style={[
        tw`rounded-md border border-neutral-300 bg-white`,
        option.style,
        selected && tw`border-primary bg-primary-200`,
        fill,
      ]}
    >
      <Pressable
        role="radio"
        aria-checked={selected}
        onPress={onPress}
        style={tw`flex-row items-center justify-between rounded-md px-5 py-4`}
      >
        <View style={tw`flex-1 flex-col`}>
          <Text style={tw`text-base font-bold`}>{option.label}</Text>
          <Text style={tw`mt-1 text-xs`}>{option.description}</Text>
        </View>
        <View style={tw`flex-col ${selected ? "" : "opacity-0"}`}>
          <CircleCheck {...tw`h-6 w-6 text-primary`} />
        </View>
      </Pressable>
    </TransitionView>
  );
}
