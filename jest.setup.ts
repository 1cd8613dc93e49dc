import "react-native-gesture-handler/jestSetup";

import { configure } from "@testing-library/react-native";

// On a busy machine, what usually appears at once may take seconds.
configure({ asyncUtilTimeout: 10_000 });

jest.mock("@react-native-async-storage/async-storage", () =>
  require("@react-native-async-storage/async-storage/jest/async-storage-mock"),
);

jest.mock("@react-native-community/netinfo", () =>
  require("@react-native-community/netinfo/jest/netinfo-mock.js"),
);

// The preset's fetch never answers. Node's own can reach a server that a test has started.
const { runInThisContext } = require("node:vm") as typeof import("node:vm");
for (const name of ["fetch", "Headers", "Request", "Response", "AbortController", "AbortSignal"]) {
  Object.defineProperty(globalThis, name, {
    value: runInThisContext(name),
    configurable: true,
    writable: true,
  });
}

// Both need native code, which tests don't have. The mocks end animations at once.
jest.mock("react-native-worklets", () => require("react-native-worklets/src/mock"));
jest.mock("react-native-reanimated", () => require("react-native-reanimated/mock"));

// This package only loads in an installed app.
jest.mock("expo-notifications", () => ({}));

// Timers outlive their tests: the query cache keeps a closed screen's data for five minutes. None of
// them may keep the tests' process from ending.
const startTimer = globalThis.setTimeout;
globalThis.setTimeout = Object.assign(
  (...args: Parameters<typeof startTimer>) => startTimer(...args).unref(),
  startTimer,
);
