import type { ComponentType } from "react";

import { useAuth } from "@tarvik/auth/useAuth";
import { lazyPart } from "@tarvik/rn-app/lazyPart";
import { FullScreenLoading } from "@tarvik/rn-app/ScreenLoader";

export const LoginWallScreen = lazyPart(
  async () => (await import("./LoginWallScreen")).LoginWallScreen,
  <FullScreenLoading />,
);

/** Shows the sign-in wall in place of a screen while nobody is signed in. */
export function authRequired(Screen: ComponentType) {
  return function ScreenWithAuth() {
    const { authenticated } = useAuth();
    return authenticated ? <Screen /> : <LoginWallScreen />;
  };
}
