/*
 * Builds a `TerminalSdk` whose reader lives in a shared store instead of in hardware. The provider
 * feeds that store from the card service's event stream and draws the panel, and the hook turns
 * changes in the store into the callbacks that the real SDK would make. Payments go through
 * `createPlayedPayments`, which gets its cards from the panel and its results from the service.
 * Discovery has to come before connecting, since it hands out the reader.
 */
import { useEffect, useEffectEvent } from "react";
import type {
  StripeTerminalProviderProps,
  UserCallbacks,
} from "@stripe/stripe-terminal-react-native";

import type { Reader, Terminal, TerminalSdk } from "../types";
import { createPlayedPayments, playedError, playedReader } from "./playedTerminal";
import { ReaderPanel } from "./ReaderPanel";
import { present, untilThere, usePlayedReader, waitForCard } from "./usePlayedReader";

const UPDATE: Reader.SoftwareUpdate = {
  deviceSoftwareVersion: "2",
  estimatedUpdateTime: "estimate1To2Minutes",
  requiredAt: "",
  components: [],
  isTestUpdate: true,
};

/**
 * Simulates a card reader on the page, with the local card service at `address`. Without an address
 * there is no reader.
 */
export function createPlayedSdk(address: string | undefined): TerminalSdk {
  // Whatever `ask` throws, be it a failed request or an answer that isn't OK, reaches the caller
  // as STRIPE_API_CONNECTION_ERROR rather than as a rejection.
  const payments = createPlayedPayments({
    async ask(operation, request) {
      const body = JSON.stringify(request);
      const response = await fetch(`${address}/${operation}`, { method: "POST", body });
      if (!response.ok) throw new Error(`The card service answered ${response.status}.`);
      return response.json();
    },
    waitForCard,
    stopWaiting: () => present("stopped"),
  });

  /** Follows the sandbox's switch that takes the reader away or brings it back. */
  function TerminalProvider({ children }: StripeTerminalProviderProps) {
    useEffect(() => {
      if (!address || typeof EventSource === "undefined") return;
      const feed = new EventSource(`${address}/reader`);
      // `setState` merges, so a message that carries only `reader` and `battery` leaves the
      // connection and a waiting payment alone.
      feed.onmessage = ({ data }) => usePlayedReader.setState(JSON.parse(data));
      return () => feed.close();
    }, []);
    return (
      <>
        {children}
        {address ? <ReaderPanel /> : null}
      </>
    );
  }

  function useTerminal(callbacks: UserCallbacks): Terminal {
    const { reader, battery, isConnected } = usePlayedReader();
    const tell = useEffectEvent(() => {
      // End the wait for a card first: otherwise the pending `collectPaymentMethod` would never
      // settle once the reader is gone.
      if (reader === "away" && isConnected) {
        present("lost");
        usePlayedReader.setState({ isConnected: false });
        callbacks.onDidDisconnect?.("bluetoothSignalLost");
      }
      if (reader === "updating") callbacks.onDidStartInstallingUpdate?.(UPDATE);
      else callbacks.onDidFinishInstallingUpdate?.(UPDATE);
    });
    // Runs at mount and when `reader` changes. The effect event reads the latest callbacks and
    // connection without making them a reason to run again.
    useEffect(() => tell(), [reader]);
    const tellBattery = useEffectEvent(() =>
      callbacks.onDidUpdateBatteryLevel?.({
        batteryLevel: battery / 100,
        batteryStatus: battery < 20 ? "low" : "nominal",
        isCharging: false,
      }),
    );
    // `isConnected` is a dependency so that a new connection reports the level at once. A battery
    // of 15 is told as 0.15 and "low", one of 20 as 0.2 and "nominal".
    useEffect(() => {
      if (isConnected) tellBattery();
    }, [battery, isConnected]);

    return {
      ...payments,
      connectedReader: isConnected ? playedReader : undefined,
      initialize: async () => (address ? {} : { error: playedError("UNSUPPORTED_SDK") }),
      async discoverReaders() {
        // A reader that is updating counts as found. One that is away is awaited until the search
        // times out.
        if (!(await untilThere())) return { error: playedError("BLUETOOTH_SCAN_TIMED_OUT") };
        callbacks.onUpdateDiscoveredReaders?.([playedReader]);
        return {};
      },
      async connectReader() {
        // The reader may have been taken away since it was discovered, so look at the store's
        // present state, not at the last render's.
        if (usePlayedReader.getState().reader === "away") {
          return { error: playedError("BLUETOOTH_ERROR") };
        }
        usePlayedReader.setState({ isConnected: true });
        return { reader: playedReader };
      },
    };
  }

  return { TerminalProvider, useTerminal, requestPermissions: async () => ({ error: null }) };
}
