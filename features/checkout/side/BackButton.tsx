import { View } from "react-native";
import ArrowLeft from "lucide-react-native/icons/arrow-left";

import { FAB } from "@tarvik/rn-components/FAB";
import { useControlLabels } from "@tarvik/rn-components/useControlLabels";
import { tw } from "@tarvik/theme/tw";

export function BackButton({ onPress }: { onPress: () => void }) {
  const labels = useControlLabels();
  return (
    <View style={tw`w-full max-w-[512px] items-start self-center px-5 pt-4`}>
      <FAB accessibilityLabel={labels.back} onPress={onPress}>
        <ArrowLeft />
      </FAB>
    </View>
  );
}
