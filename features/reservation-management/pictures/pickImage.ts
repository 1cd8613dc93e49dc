import {
  getCameraPermissionsAsync,
  getPendingResultAsync,
  type ImagePickerOptions,
  launchCameraAsync,
  launchImageLibraryAsync,
  requestCameraPermissionsAsync,
} from "expo-image-picker";

/** A picture on the device. */
export interface PictureFile {
  uri: string;
  type: "image";
}

/** The messages of the errors that `pickImage` throws. */
export const ImagePickerError = {
  CANCELED: "canceled",
  INVALID_IMAGE: "invalid-image",
  CAMERA_PERMISSION_DENIED: "camera-permission-denied",
} as const;

interface Request {
  from?: "camera" | "library";
  opts?: ImagePickerOptions;
}

async function isCameraAllowed() {
  const { granted } = await getCameraPermissionsAsync();
  return granted || (await requestCameraPermissionsAsync()).granted;
}

/**
 * While the system's camera is open, Android may end the app to gain memory. The picture is then
 * kept for the app's next start.
 */
async function getRescuedUri() {
  const result = await getPendingResultAsync().catch(() => null);
  return result && "assets" in result ? result.assets?.[0]?.uri : undefined;
}

/** Lets the customer choose a picture from the library, or take one with the system's camera. */
export async function pickImage({ from = "library", opts }: Request = {}): Promise<PictureFile> {
  const options: ImagePickerOptions = {
    mediaTypes: ["images"],
    allowsEditing: true,
    allowsMultipleSelection: false,
    ...opts,
  };
  const isCamera = from === "camera";
  const rescued = isCamera && (await getRescuedUri());
  if (rescued) return { uri: rescued, type: "image" };
  if (isCamera && !(await isCameraAllowed())) {
    throw new Error(ImagePickerError.CAMERA_PERMISSION_DENIED);
  }
  const { canceled, assets } = await (isCamera ? launchCameraAsync : launchImageLibraryAsync)(
    options,
  );
  if (canceled) throw new Error(ImagePickerError.CANCELED);
  const uri = assets?.[0]?.uri;
  if (!uri) throw new Error(ImagePickerError.INVALID_IMAGE);
  return { uri, type: "image" };
}
