import type { ExpoConfig } from "expo/config";

// The component gallery and the measure of cold starts are router trees of their own, so that no
// release can hold them.
const routes = process.env.TARVIK_GALLERY
  ? "./gallery"
  : process.env.TARVIK_BARE_ROUTER
    ? "./scripts/bareRouter"
    : "./routes";

const config: ExpoConfig = {
  name: "Tarvik",
  slug: "tarvik",
  scheme: "tarvik",
  version: "1.0.0",
  orientation: "default",
  userInterfaceStyle: "light",
  platforms: ["android", "web"],
  android: {
    package: "app.tarvik.customer",
    allowBackup: false,
    permissions: ["ACCESS_FINE_LOCATION", "ACCESS_COARSE_LOCATION", "POST_NOTIFICATIONS"],
  },
  web: { bundler: "metro", output: "single" },
  plugins: [
    [
      "expo-router",
      {
        root: routes,
        asyncRoutes: { web: true, android: false, default: "production" },
        sitemap: false,
      },
    ],
    // Declares the wallet in the Android manifest; without it no device offers it.
    ["@stripe/stripe-react-native", { enableGooglePay: true }],
    "expo-secure-store",
    "expo-localization",
    // Lets the app see which maps apps there are.
    "react-native-map-link",
  ],
  experiments: { typedRoutes: false, reactCompiler: false },
};

export default config;
