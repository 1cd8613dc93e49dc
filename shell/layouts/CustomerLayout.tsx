import { Stack } from "expo-router";

import { theme } from "@tarvik/theme/theme";

export function CustomerLayout() {
  return (
    <Stack
      screenOptions={{
        headerShown: false,
        animationTypeForReplace: "pop",
        contentStyle: { backgroundColor: theme.color("white") },
      }}
    />
  );
}
