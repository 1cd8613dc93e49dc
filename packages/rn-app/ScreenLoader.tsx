import { type ReactNode, Suspense } from "react";
import { useWindowDimensions, View } from "react-native";

import { Loader } from "@tarvik/rn-components/Loader";
import { tw } from "@tarvik/theme/tw";

export function ScreenLoader() {
  return (
    <View style={tw`flex-1 justify-center`}>
      <Loader size={56} />
    </View>
  );
}

export function FullScreenLoading() {
  const { height } = useWindowDimensions();
  return (
    <View style={{ width: "100%", height }}>
      <ScreenLoader />
    </View>
  );
}

export function FullScreenLoadingWithSuspense({ children }: { children: ReactNode }) {
  return <Suspense fallback={<FullScreenLoading />}>{children}</Suspense>;
}
