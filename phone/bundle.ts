import { execFileSync } from "node:child_process";
import { readdirSync, readFileSync } from "node:fs";
import { join, resolve } from "node:path";
import { Script } from "node:vm";

const root = join(__dirname, "..");
const folder = process.env.APP_FOLDER || "build/phone";

/** A release with a key for every outside service, so that each one's SDK starts. */
const settings = {
  EXPO_PUBLIC_ENVIRONMENT: "PRODUCTION",
  EXPO_PUBLIC_AMPLITUDE_EXPERIMENT_KEY: "client-key",
  EXPO_PUBLIC_BRAINTREE_KEY: "sandbox_key_merchant",
  EXPO_PUBLIC_APP_BUILD_PROJECT_ID: "00000000-0000-4000-8000-000000000001",
  EXPO_PUBLIC_CONFIGCAT_KEY: `configcat-sdk-1/${"a".repeat(22)}/${"b".repeat(22)}`,
  EXPO_PUBLIC_DATADOG_APPLICATION_ID: "application",
  EXPO_PUBLIC_DATADOG_CLIENT_TOKEN: "pub-token",
  EXPO_PUBLIC_FIREBASE_API_KEY: "sign-in-key",
  EXPO_PUBLIC_FIREBASE_APP_ID: "1:1:android:1",
  EXPO_PUBLIC_FIREBASE_DATABASE_URL: "https://database.example",
  EXPO_PUBLIC_FIREBASE_PROJECT_ID: "project",
  EXPO_PUBLIC_FIREBASE_SENDER_ID: "1",
  EXPO_PUBLIC_FIREBASE_STORAGE_BUCKET: "bucket",
  EXPO_PUBLIC_GOOGLE_MAPS_ANDROID_KEY: "map-key",
  EXPO_PUBLIC_GOOGLE_MAPS_KEY: "maps-key",
  EXPO_PUBLIC_GOOGLE_WEB_CLIENT_ID: "1-a.apps.googleusercontent.com",
  EXPO_PUBLIC_INTERCOM_API_KEY: `android_sdk-${"a".repeat(40)}`,
  EXPO_PUBLIC_INTERCOM_APP_ID: "messenger",
  EXPO_PUBLIC_KIOSK_SETTINGS_ACCESS_CODE: "135790",
  EXPO_PUBLIC_OWN_PAGES: "terms,privacy,faq,packages",
  EXPO_PUBLIC_PICTURES_URL: "https://api.tarvik.example/pictures",
  EXPO_PUBLIC_PUSHER_KEY: "live-updates",
  EXPO_PUBLIC_SEGMENT_KEY: "key",
  EXPO_PUBLIC_SENDBIRD_APP_ID: "chat-app",
  EXPO_PUBLIC_STRIPE_KEY: "pk_live_key",
  EXPO_PUBLIC_STRIPE_TERMINAL_EUR: "tml_EUR",
  EXPO_PUBLIC_UPLOADCARE_KEY: "pictures-key",
};

/** Exports the Android release as plain scripts; the phone's own bytecode runs on phones only. */
export default function buildBundle() {
  if (process.env.APP_FOLDER) return;
  const cli = join(root, "node_modules/expo/bin/cli");
  const options = ["--platform", "android", "--no-bytecode", "--no-minify", "--output-dir", folder];
  execFileSync(process.execPath, [cli, "export", ...options], {
    cwd: root,
    env: { ...process.env, ...settings, CI: "1", EXPO_OFFLINE: "1", EXPO_NO_TELEMETRY: "1" },
    // This hides the output, unless the export fails.
    stdio: "pipe",
  });
}

/** Reads the scripts, without these values of settings, as if they had never been set. */
export function readBundle(missing: readonly string[] = []) {
  const scripts = resolve(root, folder, "_expo/static/js/android");
  const name = readdirSync(scripts).find((file) => file.endsWith(".js"));
  if (!name) throw new Error(`No Android scripts in ${folder}`);
  const text = readFileSync(join(scripts, name), "utf8");
  const code = missing.reduce((whole, value) => whole.replaceAll(`"${value}"`, '""'), text);
  return new Script(code, { filename: "app.js" });
}
