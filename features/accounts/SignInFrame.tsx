import { BackButton } from "@tarvik/rn-components/BackButton";
import { KeyboardSafeView } from "@tarvik/rn-components/KeyboardSafeView";
import { tw } from "@tarvik/theme/tw";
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
  return (
    <KeyboardSafeView>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={tw`grow`}>
        <View style={tw`w-full gap-6 self-center max-w-[512px] px-5 pb-5 pt-4`}>
          {onGoBack && <BackButton onPress={onGoBack} />}
          {children}
        </View>
      </ScrollView>
    </KeyboardSafeView>
  );
}
