const preset = require("jest-expo/android/jest-preset");

// These packages only contain ES modules, so transform them like React Native's own.
const esModules = ["@configcat", "@formatjs", "intl-messageformat"];

// The app's tests run as on Android, but with the web's stand-ins for outside
// services: the real SDKs need a device.
const app = {
  displayName: "app",
  preset: "jest-expo/android",
  transformIgnorePatterns: preset.transformIgnorePatterns.map((pattern) =>
    pattern.replace("(?!(", `(?!(${esModules.join("|")}|`),
  ),
  testMatch: ["<rootDir>/{api,features,locales,packages,routes,shell}/**/*.test.{ts,tsx}"],
  setupFilesAfterEnv: ["<rootDir>/jest.setup.ts"],
  moduleNameMapper: {
    "^(\\.{1,2}/(?:.*/)?)sdk$": "$1sdk.ts",
    "^lucide-react-native/icons/(.*)$":
      "<rootDir>/node_modules/lucide-react-native/dist/cjs/icons/$1.js",
  },
};

const node = {
  displayName: "node",
  testEnvironment: "node",
  moduleNameMapper: { "^@tarvik/(.*)$": "<rootDir>/packages/$1", "^@/(.*)$": "<rootDir>/$1" },
  testMatch: ["<rootDir>/{sandbox,scripts}/**/*.test.ts"],
  transform: { "\\.[jt]sx?$": ["babel-jest", { caller: { name: "metro", platform: "node" } }] },
};

// Some tests play whole bookings, or wait until a part of the app has been compiled for the first
// time, also on a busy machine.
module.exports = { projects: [app, node], testTimeout: 60_000 };
