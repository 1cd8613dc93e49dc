import { ImpactFeedbackStyle, impactAsync } from "expo-haptics";

/** A light tap under the finger, where the device has one. */
export function lightImpact() {
  impactAsync(ImpactFeedbackStyle.Light).catch(() => undefined);
}
