import { type ComponentType, useEffect, useState } from "react";

import { useMessenger } from "@tarvik/intercom/useMessenger";

/** Draws the messenger where its service can't. Outside the screens, as a crash leads to it, too. */
export function SupportMessenger() {
  const isOpen = useMessenger.useIsOpen();
  const close = useMessenger.useClose();
  const [Panel, setPanel] = useState<ComponentType>();

  useEffect(() => {
    if (!isOpen || Panel) return;
    import("./MessengerPanel").then(
      ({ MessengerPanel }) => setPanel(() => MessengerPanel),
      // Without a connection; the next press tries again.
      close,
    );
  }, [isOpen, Panel, close]);

  return Panel ? <Panel /> : null;
}
