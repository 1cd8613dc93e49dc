/** The same setting writes the key into the Android manifest: without it a map ends the app. */
export const canDrawMap =
  process.env.EXPO_OS === "web" || Boolean(process.env.EXPO_PUBLIC_GOOGLE_MAPS_ANDROID_KEY);
