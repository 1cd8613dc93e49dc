import { Stack } from "expo-router";

import { useScreenName } from "@tarvik/navigation/useScreenName";
import { lazyPart } from "@tarvik/rn-app/lazyPart";
import { prefixMatchSmallOrNative } from "@tarvik/theme/prefixMatchSmallOrNative";
import { theme } from "@tarvik/theme/theme";

const MainNavigatorHeader = lazyPart(async () => (await import("./MainNavigatorHeader")).default);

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
  return isSimplified ? null : <MainNavigatorHeader />;
}
