import { useNetInfo } from "@react-native-community/netinfo";
import { useEffect, useState } from "react";

import { useToast } from "./useToast";

/** Keeps an error toast up while the device has no network. */
export function NoConnectionToast({ message }: { message: string }) {
  const { isConnected } = useNetInfo();
  const { isReady, show, hide } = useToast();
  const [shownId, setShownId] = useState("");

  useEffect(() => {
    if (!isReady) return;
    if (isConnected && shownId) {
      hide(shownId);
      setShownId("");
    } else if (isConnected === false && !shownId) {
      setShownId(show(message, { type: "ERROR", duration: 0 }));
    }
  }, [isConnected, isReady, shownId, message, show, hide]);

  return null;
}
