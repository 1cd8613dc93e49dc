import { View } from "react-native";

import { BackButton as Arrow } from "@tarvik/rn-components/BackButton";
import { tw } from "@tarvik/theme/tw";

export function BackButton({ onPress }: { onPress: () => void }) {
  return (
    <View style={tw`w-full max-w-[512px] items-start self-center px-5 pt-4`}>
      <Arrow onPress={onPress} />
    </View>
  );
}
