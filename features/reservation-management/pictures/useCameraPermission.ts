import { Camera, type PermissionResponse } from "expo-camera";
import { useCallback, useEffect, useState } from "react";
import { AppState } from "react-native";

import { useIsGone } from "@tarvik/utils/useIsGone";

/**
 * Some browsers can't tell whether the camera is allowed. They only answer when the app asks to use
 * it.
 */
const readPermission = () => Camera.getCameraPermissionsAsync().catch(() => undefined);

/**
 * Whether the system may show its question. If people have allowed the camera only once, Android
 * later says the same as after a refusal for ever. If it was one, asking shows nothing.
 */
const mayAsk = ({ status, canAskAgain }: PermissionResponse) =>
  status === "undetermined" || (status === "denied" && !canAskAgain);

/**
 * Asks for the camera unless the customer has already decided. Reads the permission again when the
 * app comes back to the front, as it may have been changed in the system's settings.
 */
export function useCameraPermission() {
  const [permission, setPermission] = useState<PermissionResponse>();
  const isGone = useIsGone();

  const ask = useCallback(async () => {
    const answer = await Camera.requestCameraPermissionsAsync();
    if (!isGone()) setPermission(answer);
    return answer;
  }, [isGone]);

  useEffect(() => {
    void readPermission().then((found) => {
      if (isGone()) return;
      if (!found || mayAsk(found)) void ask();
      else setPermission(found);
    });
    const front = AppState.addEventListener("change", async (state) => {
      if (state !== "active") return;
      const found = await readPermission();
      // "undetermined" is no answer, so it must not replace an earlier refusal.
      if (!isGone() && found && found.status !== "undetermined") setPermission(found);
    });
    return () => {
      front.remove();
    };
  }, [ask, isGone]);

  return { permission, ask };
}
