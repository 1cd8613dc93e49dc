import { Camera, type PermissionResponse } from "expo-camera";
import { useCallback, useEffect, useRef, useState } from "react";
import { AppState } from "react-native";

/** Some browsers tell nothing of the permission; they answer whoever asks for the camera. */
const readPermission = () => Camera.getCameraPermissionsAsync().catch(() => undefined);

/** Asks who hasn't decided yet, and looks again on the way back from the system's settings. */
export function useCameraPermission() {
  const [permission, setPermission] = useState<PermissionResponse>();
  const isHere = useRef(true);

  const ask = useCallback(async () => {
    const answer = await Camera.requestCameraPermissionsAsync();
    if (isHere.current) setPermission(answer);
    return answer;
  }, []);

  useEffect(() => {
    isHere.current = true;
    void readPermission().then((found) => {
      if (!isHere.current) return;
      if (!found || found.status === "undetermined") void ask();
      else setPermission(found);
    });
    const front = AppState.addEventListener("change", async (state) => {
      if (state !== "active") return;
      const found = await readPermission();
      // "undetermined" tells nothing new of a permission that was refused.
      if (isHere.current && found && found.status !== "undetermined") setPermission(found);
    });
    return () => {
      isHere.current = false;
      front.remove();
    };
  }, [ask]);

  return { permission, ask };
}
