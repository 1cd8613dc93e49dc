import { type ComponentType, lazy } from "react";

import { useAuth } from "@tarvik/auth/useAuth";
import { FullScreenLoadingWithSuspense } from "@tarvik/rn-app/ScreenLoader";

const LoginWallScreen = lazy(() =>
  import("./LoginWallScreen").then((module) => ({ default: module.LoginWallScreen })),
);

/** Shows the sign-in wall in place of a screen while nobody is signed in. */
export function authRequired(Screen: ComponentType) {
  return function ScreenWithAuth() {
    const { authenticated } = useAuth();
    if (authenticated) return <Screen />;
    return (
      <FullScreenLoadingWithSuspense>
        <LoginWallScreen />
      </FullScreenLoadingWithSuspense>
    );
  };
}
