import { AndroidConfig, withAndroidManifest, type ConfigPlugin } from "expo/config-plugins";

const { ensureToolsAvailable, getMainApplicationOrThrow } = AndroidConfig.Manifest;
type Manifest = AndroidConfig.Manifest.AndroidManifest;

/** A permission asks for its hardware as well, and the store hides the app from devices without. */
const optionalHardware = ["bluetooth", "camera", "camera.autofocus", "location", "wifi"];

/** The secure store keeps tokens out of backups; the attribution SDK comes with rules of its own. */
function keepBackupRules(manifest: Manifest) {
  getMainApplicationOrThrow(manifest).$["tools:replace"] =
    "android:allowBackup,android:fullBackupContent,android:dataExtractionRules";
}

/** The card reader's SDK limits precise positions to older phones, and with it the whole app. */
function keepPrecisePosition({ manifest }: Manifest) {
  const precise = manifest["uses-permission"]?.find(
    ({ $ }) => $["android:name"] === "android.permission.ACCESS_FINE_LOCATION",
  );
  if (!precise) throw new Error("The app no longer asks for the precise position");
  Object.assign(precise.$, { "tools:remove": "android:maxSdkVersion" });
}

/** Up to Android 9 the system's camera may be asked for a picture only by who may also store it. */
function keepStorageForOldCameras({ manifest }: Manifest) {
  const name = "android.permission.WRITE_EXTERNAL_STORAGE";
  const others = manifest["uses-permission"]?.filter(({ $ }) => $["android:name"] !== name) ?? [];
  const limit = { "android:maxSdkVersion": "28", "tools:replace": "android:maxSdkVersion" };
  manifest["uses-permission"] = [...others, { $: { "android:name": name, ...limit } }];
}

/**
 * Web pages and the card service hand out files under one name, which Android gives to a single
 * provider. The card service only exports sellers' lists with its own.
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

/** Says who is right where the libraries' manifests contradict the app's, or each other. */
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
