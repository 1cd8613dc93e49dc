import { ScrollView, type StyleProp, useWindowDimensions, type ViewStyle } from "react-native";

import { ResponsiveSlideIn } from "@tarvik/rn-components/ResponsiveSlideIn";
import { tw } from "@tarvik/theme/tw";

import { ProductDescription } from "./ProductDescription";

interface ProductDescriptionModalProps {
  visible: boolean;
  onDismiss: () => void;
  style?: StyleProp<ViewStyle>;
  contentStyle?: StyleProp<ViewStyle>;
}

export function ProductDescriptionModal({
  visible,
  onDismiss,
  style,
  contentStyle,
}: ProductDescriptionModalProps) {
  const { height } = useWindowDimensions();
  return (
    <ResponsiveSlideIn
      content={
        // Large type makes the text longer than the screen.
        <ScrollView contentContainerStyle={tw`p-5`} style={{ maxHeight: height * 0.85 }}>
          <ProductDescription onPressBack={onDismiss} />
        </ScrollView>
      }
      contentStyle={[tw`p-0 pb-2 md:pb-4`, contentStyle]}
      hideHeader
      name="ProductDescriptionModal"
      onDismiss={onDismiss}
      style={[tw`max-w-[512px]`, style]}
      visible={visible}
    />
  );
}
