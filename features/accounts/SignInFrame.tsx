import { FAB } from "@tarvik/rn-components/FAB";
import { KeyboardSafeView } from "@tarvik/rn-components/KeyboardSafeView";
import { useControlLabels } from "@tarvik/rn-components/useControlLabels";
import { tw } from "@tarvik/theme/tw";
import ArrowLeft from "lucide-react-native/icons/arrow-left";
import type { ReactNode } from "react";
import { ScrollView, View } from "react-native";

/** The frame of the sign-in screens: one column, which stays above the keyboard. */
export function SignInFrame({
  onGoBack,
  children,
}: {
  onGoBack?: () => void;
  children: ReactNode;
}) {
  const labels = useControlLabels();
  return (
    <KeyboardSafeView>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={tw`grow`}>
        <View style={tw`w-full gap-6 self-center max-w-[512px] px-5 pb-5 pt-4`}>
          {onGoBack && (
            <FAB accessibilityLabel={labels.back} onPress={onGoBack}>
              <ArrowLeft />
            </FAB>
          )}
          {children}
        </View>
      </ScrollView>
    </KeyboardSafeView>
  );
}
