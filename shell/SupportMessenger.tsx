import { type ComponentType, useEffect, useState } from "react";

import { Intercom } from "@tarvik/intercom/intercom";
import { hasMessenger } from "@tarvik/intercom/support";

/** The condition is known at build time, so a release doesn't contain `MessengerPanel`. */
const loadPanel = async () =>
  __DEV__ || process.env.EXPO_PUBLIC_SANDBOX_URL
    ? (await import("./MessengerPanel")).MessengerPanel
    : (await import("./SupportAddress")).SupportAddress;

/**
 * Where the support service can't show its own messenger, shows a replacement or the mail address.
 * It is mounted outside the screens, because people need it after a crash, too.
 */
export function SupportMessenger() {
  const [Panel, setPanel] = useState<ComponentType>();

  useEffect(() => {
    const subscription = Intercom.onShow(() => {
      if (!__DEV__ && !process.env.EXPO_PUBLIC_SANDBOX_URL && hasMessenger()) return;
      loadPanel().then(
        (panel) => setPanel(() => panel),
        // The code couldn't be loaded. Close the messenger, so that the next press tries again.
        () => void Intercom.hideIntercom(),
      );
    });
    return () => subscription.remove();
  }, []);

  return Panel ? <Panel /> : null;
}
