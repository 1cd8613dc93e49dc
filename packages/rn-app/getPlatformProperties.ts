import { Dimensions, Platform } from "react-native";

import { appTranslator } from "@tarvik/i18n/appTranslator";

/** Facts about the device and the app, which support staff see in the messenger. */
export function getPlatformProperties(appName: string) {
  const screen = Dimensions.get("screen");
  const window = Dimensions.get("window");
  const isAndroid = Platform.OS === "android";
  return {
    locale: appTranslator.language,
    app_name: appName,
    is_customer: appName === "customer",
    android: isAndroid,
    provider: isAndroid ? "mobile_app" : "web",
    screenHeight: screen.height,
    screenWidth: screen.width,
    windowHeight: window.height,
    windowWidth: window.width,
  };
}
