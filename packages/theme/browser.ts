import { Platform } from "react-native";

const userAgent = () =>
  Platform.OS === "web" && typeof navigator !== "undefined" ? navigator.userAgent : "";

export function isSafari() {
  return /^((?!chrome|android|crios|fxios).)*safari/i.test(userAgent());
}

export function isSafariIPhone() {
  return isSafari() && /iphone/i.test(userAgent());
}
