import { useNetInfo } from "@react-native-community/netinfo";
import { useEffect, useRef } from "react";

import { useToast } from "./useToast";

/** Shows an error message as long as the device has no network. */
export function NoConnectionToast({ message }: { message: string }) {
  const { isConnected } = useNetInfo();
  const { isReady, show, hide } = useToast();
  const shownId = useRef("");

  useEffect(() => {
    if (!isReady) return;
    if (isConnected && shownId.current) {
      hide(shownId.current);
      shownId.current = "";
    } else if (isConnected === false && !shownId.current) {
      shownId.current = show(message, { type: "ERROR", duration: 0 });
    }
  }, [isConnected, isReady, message, show, hide]);

  return null;
}
