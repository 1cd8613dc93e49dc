import type { CameraView, PermissionResponse } from "expo-camera";
import { createContext, type ReactNode, type RefObject, useContext, useRef, useState } from "react";
import { Linking, Platform } from "react-native";

import { sleep } from "@tarvik/utils/sleep";
import { withTimeout } from "@tarvik/utils/withTimeout";

import { pickImage, type PictureFile } from "./pickImage";
import { useCameraPermission } from "./useCameraPermission";

const TRIES = 8;
const TRY_AGAIN_MS = 400;
/** If its screen is covered meanwhile, the camera may never answer. */
const PATIENCE_MS = 15_000;

interface Saving {
  /**
   * If the returned promise rejects, the picture isn't saved, and the customer is asked to approve
   * it again.
   */
  savePicture: (picture: PictureFile) => unknown;
  isSaving: boolean;
  /** The picture on the screen is saved or, if `isAsync`, being saved. */
  hasSaved: boolean;
  /** The caller saves by itself what it gets from `onPictureTaken`. */
  autoSave?: boolean;
  /** The customer can go on while a picture is being saved. */
  isAsync?: boolean;
}

export interface PictureProviderProps extends Saving {
  onPictureTaken?: (capture: { uri: string }) => void;
  children: ReactNode;
}

interface PictureState extends Required<Saving> {
  /** Undefined while it is being read. */
  permission: PermissionResponse | undefined;
  cameraRef: RefObject<CameraView | null>;
  isTakingPicture: boolean;
  takePicture: () => void;
  retakePicture: () => void;
  picture: PictureFile | undefined;
  hasPreview: boolean;
  onCameraReady: () => void;
  /** Called if the device has no camera, or if another app uses it. */
  onCameraMissing: () => void;
}

const PictureContext = createContext<PictureState | null>(null);
PictureContext.displayName = "Picture";

export function usePicture() {
  const value = useContext(PictureContext);
  if (!value) throw new Error("No PictureContext found when calling usePicture.");
  return value;
}

/** The state that the live camera and the buttons below it share. */
export function PictureProvider({ children, ...props }: PictureProviderProps) {
  const { isSaving, autoSave = false, isAsync = false } = props;
  const { permission, ask } = useCameraPermission();
  const [isCameraMissing, setIsCameraMissing] = useState(false);
  const cameraRef = useRef<CameraView>(null);
  const readyCamera = useRef<CameraView>(null);
  const { taken, setTaken, isRunning, run } = useCapture(props.onPictureTaken);
  /** Pictures that couldn't be saved. The customer may have taken others meanwhile. */
  const [failed, setFailed] = useState<PictureFile[]>([]);
  const drop = (picture: PictureFile | undefined) =>
    setFailed((pictures) => pictures.filter((each) => each !== picture));

  // While the customer looks at a new picture, don't replace it by one that couldn't be saved.
  const isLookedAt = taken && !props.hasSaved;
  const picture = isLookedAt ? taken : (failed[0] ?? taken);
  const hasSaved = props.hasSaved && !failed.some((each) => each === picture);

  function takePicture() {
    const isRefused = permission?.status === "denied";
    // Without a camera, or if a browser doesn't allow it, let the customer choose a file. On
    // phones, browsers offer the phone's own camera there, too.
    if (isCameraMissing || (isRefused && Platform.OS === "web")) return run(() => pickImage());
    if (permission?.granted) return run(() => shoot(cameraRef, readyCamera));
    return askOrOpenSettings();
  }

  async function askOrOpenSettings() {
    const answer = await ask();
    const wasRefused = permission?.canAskAgain === false;
    if (wasRefused && !answer.granted && !answer.canAskAgain) await Linking.openSettings();
  }

  const value = {
    permission,
    cameraRef,
    isTakingPicture: isRunning,
    takePicture: () => void takePicture(),
    retakePicture() {
      drop(picture);
      if (picture === taken) setTaken(undefined);
    },
    picture,
    hasPreview: Boolean(picture) && !isRunning,
    savePicture(approved: PictureFile) {
      drop(approved);
      setTaken(approved);
      Promise.resolve(props.savePicture(approved)).catch(() =>
        setFailed((pictures) => [...pictures, approved]),
      );
    },
    isSaving,
    hasSaved,
    autoSave,
    isAsync,
    onCameraReady() {
      readyCamera.current = cameraRef.current;
    },
    onCameraMissing: () => setIsCameraMissing(true),
  };
  return <PictureContext value={value}>{children}</PictureContext>;
}

type CameraRef = RefObject<CameraView | null>;

/**
 * Takes a picture. The camera needs a moment before the first one, so this tries several times. If a
 * phone's camera is asked before it is ready, it never answers.
 */
const shoot = withTimeout({
  ms: PATIENCE_MS,
  label: "takePictureAsync",
  async asyncFn(cameraRef: CameraRef, readyCamera: CameraRef) {
    for (let tries = 1; ; tries += 1) {
      const camera = cameraRef.current === readyCamera.current ? cameraRef.current : null;
      const capture = await camera?.takePictureAsync().catch(() => undefined);
      if (capture?.uri) return capture;
      if (tries === TRIES) throw new Error(camera ? "no-image" : "camera-not-ready");
      await sleep(TRY_AGAIN_MS);
    }
  },
});

function useCapture(onPictureTaken: PictureProviderProps["onPictureTaken"]) {
  const [taken, setTaken] = useState<PictureFile>();
  const [isRunning, setIsRunning] = useState(false);

  async function run(capture: () => Promise<{ uri: string }>) {
    setIsRunning(true);
    try {
      const result = await capture();
      setTaken({ uri: result.uri, type: "image" });
      onPictureTaken?.(result);
    } catch {
      // The button says "Take picture" again, so no message is needed.
    } finally {
      setIsRunning(false);
    }
  }
  return { taken, setTaken, isRunning, run };
}
