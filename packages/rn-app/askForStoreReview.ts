import { isAvailableAsync, requestReview } from "expo-store-review";

/** The phone's own prompt to rate the app; the system decides whether it really shows. */
export async function askForStoreReview() {
  // Where there is no prompt, the library may open the app's store page instead.
  if (await isAvailableAsync()) await requestReview();
}
