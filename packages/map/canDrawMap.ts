/**
 * Whether this build can show a map. Without a key in the Android manifest, a map crashes the app.
 * The key gets there from the setting that is read here.
 */
export const canDrawMap =
  process.env.EXPO_OS === "web" || Boolean(process.env.EXPO_PUBLIC_GOOGLE_MAPS_ANDROID_KEY);
