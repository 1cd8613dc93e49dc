import { ImpactFeedbackStyle, impactAsync } from "expo-haptics";

/** Makes the device vibrate lightly, if it can. */
export function lightImpact() {
  impactAsync(ImpactFeedbackStyle.Light).catch(() => undefined);
}
