import { AndroidConfig, withAndroidManifest, type ConfigPlugin } from "expo/config-plugins";

const { ensureToolsAvailable, getMainApplicationOrThrow } = AndroidConfig.Manifest;
type Manifest = AndroidConfig.Manifest.AndroidManifest;

/** Permissions for these make them required. The store would hide the app from other devices. */
const optionalHardware = ["bluetooth", "camera", "camera.autofocus", "location", "wifi"];

/** Keeps the secure store's rules, by which no backup has tokens, not the attribution SDK's. */
function keepBackupRules(manifest: Manifest) {
  getMainApplicationOrThrow(manifest).$["tools:replace"] =
    "android:allowBackup,android:fullBackupContent,android:dataExtractionRules";
}

/** The card reader's SDK would limit precise positions to older phones, for the whole app. */
function keepPrecisePosition({ manifest }: Manifest) {
  const precise = manifest["uses-permission"]?.find(
    ({ $ }) => $["android:name"] === "android.permission.ACCESS_FINE_LOCATION",
  );
  if (!precise) throw new Error("The app no longer asks for the precise position");
  Object.assign(precise.$, { "tools:remove": "android:maxSdkVersion" });
}

/** Up to Android 9, only apps that may store files can ask the system's camera for a picture. */
function keepStorageForOldCameras({ manifest }: Manifest) {
  const name = "android.permission.WRITE_EXTERNAL_STORAGE";
  const others = manifest["uses-permission"]?.filter(({ $ }) => $["android:name"] !== name) ?? [];
  const limit = { "android:maxSdkVersion": "28", "tools:replace": "android:maxSdkVersion" };
  manifest["uses-permission"] = [...others, { $: { "android:name": name, ...limit } }];
}

/**
 * The libraries for web pages and for the card service each have a provider of files with the same
 * name, but Android allows only one. The card service needs its own only to export sellers' lists.
 */
function leaveFilesToWebPages(manifest: Manifest) {
  const name = "com.reactnativestripesdk.StripeFileProvider";
  Object.assign(getMainApplicationOrThrow(manifest), {
    provider: [{ $: { "android:name": name, "tools:node": "remove" } }],
  });
}

function makeHardwareOptional({ manifest }: Manifest) {
  manifest["uses-feature"] = optionalHardware.map((name) => ({
    $: { "android:name": `android.hardware.${name}`, "android:required": "false" },
  }));
}

/** Settles where the libraries' manifests contradict the app's, or each other. */
const withMergedManifests: ConfigPlugin = (config) =>
  withAndroidManifest(config, (given) => {
    const manifest = ensureToolsAvailable(given.modResults);
    keepBackupRules(manifest);
    keepPrecisePosition(manifest);
    keepStorageForOldCameras(manifest);
    leaveFilesToWebPages(manifest);
    makeHardwareOptional(manifest);
    return given;
  });

export default withMergedManifests;
