import { tw } from "@tarvik/theme/tw";
import ChevronRight from "lucide-react-native/icons/chevron-right";
import { Fragment } from "react";
import { Pressable, View, type StyleProp, type ViewStyle } from "react-native";

import { Paragraph2 } from "./typography";

export interface BreadcrumbStep {
  name: string;
  active?: boolean;
}

export interface BreadcrumbProps {
  steps: BreadcrumbStep[];
  onPress?: () => void;
  viewStyle?: StyleProp<ViewStyle>;
}

export function Breadcrumb({ steps, onPress, viewStyle }: BreadcrumbProps) {
  return (
    <Pressable
      accessibilityRole="link"
      onPress={onPress}
      style={[tw`flex-row items-center`, viewStyle]}
    >
      {steps.map(({ name, active }, index) => (
        <Fragment key={index}>
          <Paragraph2 style={active ? tw`text-neutral-700` : tw`text-black`}>{name}</Paragraph2>
          {index < steps.length - 1 && (
            <View style={tw`px-1`}>
              <ChevronRight {...tw`h-4 w-4 text-neutral-700`} />
            </View>
          )}
        </Fragment>
      ))}
    </Pressable>
  );
}
