import "react-native-gesture-handler/jestSetup";

import { configure } from "@testing-library/react-native";

// A busy machine may take seconds over what usually comes at once.
configure({ asyncUtilTimeout: 10_000 });

jest.mock("@react-native-async-storage/async-storage", () =>
  require("@react-native-async-storage/async-storage/jest/async-storage-mock"),
);

jest.mock("@react-native-community/netinfo", () =>
  require("@react-native-community/netinfo/jest/netinfo-mock.js"),
);

// The preset's fetch answers nothing; Node's own reaches a server started by a test.
const { runInThisContext } = require("node:vm") as typeof import("node:vm");
for (const name of ["fetch", "Headers", "Request", "Response", "AbortController", "AbortSignal"]) {
  Object.defineProperty(globalThis, name, {
    value: runInThisContext(name),
    configurable: true,
    writable: true,
  });
}

// Both need their native half; the mocks run animations at once.
jest.mock("react-native-worklets", () => require("react-native-worklets/src/mock"));
jest.mock("react-native-reanimated", () => require("react-native-reanimated/mock"));

// Refuses to load outside an installed app.
jest.mock("expo-notifications", () => ({}));
