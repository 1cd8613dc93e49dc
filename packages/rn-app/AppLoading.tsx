import { type ReactNode, useEffect, useState } from "react";
import * as SplashScreen from "expo-splash-screen";

import { ScreenLoader } from "./ScreenLoader";

/**
 * Keeps the splash screen until `loading` is false for the first time. It doesn't come back after
 * that.
 */
export function AppLoading({ loading, children }: { loading: boolean; children: ReactNode }) {
  const [isReady, setIsReady] = useState(!loading);
  if (!loading && !isReady) setIsReady(true);

  useEffect(() => {
    if (isReady) SplashScreen.hideAsync().catch((error) => console.warn(error));
  }, [isReady]);

  return isReady ? children : <ScreenLoader />;
}
