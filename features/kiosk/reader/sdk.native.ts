/* eslint-disable @typescript-eslint/no-require-imports -- an import would always run */
import { isDevelopmentHost } from "@tarvik/config/isDevelopmentHost";

import type { TerminalSdk } from "./types";

function loadSdk(): TerminalSdk {
  // In the development app, the SDK's native code is missing, and importing the SDK would crash the
  // app.
  if (__DEV__ && isDevelopmentHost) {
    const standIn = require("./standIn/playedSdk") as typeof import("./standIn/playedSdk");
    return standIn.createPlayedSdk(undefined);
  }
  const sdk =
    require("@stripe/stripe-terminal-react-native") as typeof import("@stripe/stripe-terminal-react-native");
  return {
    TerminalProvider: sdk.StripeTerminalProvider,
    useTerminal: sdk.useStripeTerminal,
    requestPermissions: sdk.requestNeededAndroidPermissions,
  };
}

export const terminalSdk = loadSdk();
