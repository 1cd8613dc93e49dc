import { Label3 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import { View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";

import { useIsImpersonating } from "./useIsImpersonating";

/** Reminds staff that they act as a customer. */
export function ImpersonateBanner({ accessToken }: { accessToken?: string }) {
  const { isImpersonating, userInfo } = useIsImpersonating(accessToken);
  const { top } = useSafeAreaInsets();
  if (!isImpersonating) return null;

  return (
    <View
      pointerEvents="none"
      style={[
        tw`absolute top-0 left-0 right-0 z-max flex-row justify-center bg-red-700 px-4 pb-1`,
        { paddingTop: top + 4 },
      ]}
    >
      <Label3 style={tw`text-white font-bold`}>Impersonating</Label3>
      <Label3 numberOfLines={1} style={tw`ml-1 shrink text-white`}>
        {userInfo}
      </Label3>
    </View>
  );
}
