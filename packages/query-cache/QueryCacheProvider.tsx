import { focusManager, QueryClientProvider } from "@tanstack/react-query";
import { type PropsWithChildren, useEffect } from "react";
import { AppState } from "react-native";

import { queryCacheClient } from "./queryCacheClient";

/** Provides the cache, and refreshes what is in use when the app comes back to the foreground. */
export function QueryCacheProvider({ children }: PropsWithChildren) {
  useEffect(() => {
    const subscription = AppState.addEventListener("change", (state) =>
      focusManager.setFocused(state === "active"),
    );
    return () => subscription.remove();
  }, []);

  return <QueryClientProvider client={queryCacheClient}>{children}</QueryClientProvider>;
}
