import { type ComponentType, useEffect, useState } from "react";

import { useMessenger } from "@tarvik/intercom/useMessenger";

/** Draws the messenger where its service can't. Outside the screens, as a crash leads to it, too. */
export function SupportMessenger() {
  const isOpen = useMessenger.useIsOpen();
  const close = useMessenger.useClose();
  const [Panel, setPanel] = useState<ComponentType>();

  useEffect(() => {
    if (!isOpen || Panel) return;
    // A released web app asks the service itself, and goes without the stand-in.
    if (process.env.EXPO_OS !== "web" || __DEV__ || process.env.EXPO_PUBLIC_SANDBOX_URL) {
      import("./MessengerPanel").then(
        ({ MessengerPanel }) => setPanel(() => MessengerPanel),
        // Without a connection; the next press tries again.
        close,
      );
    }
  }, [isOpen, Panel, close]);

  return Panel ? <Panel /> : null;
}
