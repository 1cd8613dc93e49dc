import { lazy } from "react";
import { Stack } from "expo-router";

import { useScreenName } from "@tarvik/navigation/useScreenName";
import { FullScreenLoadingWithSuspense } from "@tarvik/rn-app/ScreenLoader";
import { prefixMatchSmallOrNative } from "@tarvik/theme/prefixMatchSmallOrNative";
import { theme } from "@tarvik/theme/theme";

const MainNavigatorHeader = lazy(() => import("./MainNavigatorHeader"));

export function CustomerLayout() {
  return (
    <Stack
      screenOptions={{
        headerShown: !prefixMatchSmallOrNative(),
        header: ({ route }) => <WideHeader params={route.params} />,
        animationTypeForReplace: "pop",
        contentStyle: { backgroundColor: theme.color("white") },
      }}
    />
  );
}

function WideHeader({ params }: { params?: { simplified?: unknown } }) {
  const isSimplified = useScreenName() === "Confirmation" && Boolean(params?.simplified);
  if (isSimplified) return null;
  return (
    <FullScreenLoadingWithSuspense>
      <MainNavigatorHeader />
    </FullScreenLoadingWithSuspense>
  );
}
