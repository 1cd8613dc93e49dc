import { useWindowDimensions } from "react-native";
import { Stack } from "expo-router";

import { useScreenName } from "@tarvik/navigation/useScreenName";
import { isWideCustomerScreen } from "@tarvik/navigation/wideScreens";
import { lazyPart } from "@tarvik/rn-app/lazyPart";
import { prefixMatchSmallOrNative } from "@tarvik/theme/prefixMatchSmallOrNative";
import { theme } from "@tarvik/theme/theme";

const MainNavigatorHeader = lazyPart(async () => (await import("./MainNavigatorHeader")).default);

export function CustomerLayout() {
  // The header comes and goes with the window's width.
  useWindowDimensions();
  return (
    <Stack
      screenOptions={({ route: { name } }) => ({
        headerShown: isWideCustomerScreen(name) && !prefixMatchSmallOrNative(),
        header: ({ route }) => <WideHeader params={route.params} />,
        animationTypeForReplace: "pop",
        contentStyle: { backgroundColor: theme.color("white") },
      })}
    />
  );
}

function WideHeader({ params }: { params?: { simplified?: unknown } }) {
  const isSimplified = useScreenName() === "Confirmation" && Boolean(params?.simplified);
  return isSimplified ? null : <MainNavigatorHeader />;
}
