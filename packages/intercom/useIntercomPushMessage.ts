import { useEffect } from "react";
import { AppState } from "react-native";

import { Intercom } from "./intercom";

/** Lets the messenger act on a notification of its own whenever the app comes to the foreground. */
export function useIntercomPushMessage() {
  useEffect(() => {
    const subscription = AppState.addEventListener("change", (state) => {
      if (state === "active") Intercom.handlePushMessage().catch(() => undefined);
    });
    return () => subscription.remove();
  }, []);
}
