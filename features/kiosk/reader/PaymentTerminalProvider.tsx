import { type ReactNode, useCallback, useLayoutEffect, useMemo, useRef, useState } from "react";

import { useTarvikSdk } from "@/api/hooks";
import { Datadog } from "@tarvik/datadog/datadog";
import { createNonNullableContext } from "@tarvik/utils/createNonNullableContext";
import { sleep } from "@tarvik/utils/sleep";

import { createReaderPayments, type ReaderPayments } from "./readerPayments";
import { terminalSdk } from "./sdk";
import type { Reader, ReaderStep, Terminal } from "./types";

const { TerminalProvider, useTerminal, requestPermissions } = terminalSdk;

interface PaymentTerminalValue {
  connectedReader: Reader.Type | null | undefined;
  isInitialized: boolean;
  /** Whether the reader can read a card now. */
  isReaderReady: boolean;
  /** The progress of the reader's own update, from 0 to 1. */
  updateProgress: number | undefined;
  /** The last error, in the SDK's words. */
  error: string | undefined;
  setError: (text: string | undefined) => void;
  /** Asks for permissions, then starts the SDK. Resolves with whether that worked. */
  initializeReader: () => Promise<boolean>;
  discoveredReaders: Reader.Type[];
  /** The SDK's functions from the latest render. */
  getTerminal: () => Terminal;
  /** What the current payment is doing. */
  step: ReaderStep;
  payments: ReaderPayments;
}

const [PaymentTerminalContext, usePaymentTerminal] =
  createNonNullableContext<PaymentTerminalValue>("PaymentTerminal");
export { usePaymentTerminal };

const LOCALE = { type: "cardLanguagePreferenceIfAvailable" } as const;
const LOW_BATTERY = 0.2;

/** Keeps the connection to the store's card reader, from guest to guest. */
export function PaymentTerminalProvider({ children }: { children: ReactNode }) {
  const sdk = useTarvikSdk();
  const fetchToken = useCallback(async () => {
    const { generateStripeTerminalConnectionToken: token } =
      await sdk.GenerateStripeTerminalConnectionToken({});
    if (!token) throw new Error("There is no connection token for the card reader");
    return token;
  }, [sdk]);
  return (
    <TerminalProvider
      // A lower level would write payments to the device's log.
      logLevel="error"
      localeConfig={LOCALE}
      tokenProvider={fetchToken}
    >
      <ReaderState>{children}</ReaderState>
    </TerminalProvider>
  );
}

function ReaderState({ children }: { children: ReactNode }) {
  const [error, setError] = useState<string>();
  const [isInitialized, setIsInitialized] = useState(false);
  const [isReconnecting, setIsReconnecting] = useState(false);
  const [updateProgress, setUpdateProgress] = useState<number>();
  const [discoveredReaders, setDiscoveredReaders] = useState<Reader.Type[]>([]);
  const [step, setStep] = useState<ReaderStep>("idle");

  const terminal = useTerminal({
    onUpdateDiscoveredReaders: setDiscoveredReaders,
    onFinishDiscoveringReaders: (fault) => fault?.message && setError(fault.message),
    onDidChangeConnectionStatus: (status) => log("info", "onDidChangeConnectionStatus", { status }),
    onDidChangeOfflineStatus: (status) => log("info", "onDidChangeOfflineStatus", { status }),
    onDidUpdateBatteryLevel(result) {
      if (result.batteryLevel < LOW_BATTERY) {
        log("error", "onDidUpdateBatteryLevel - battery low", { result });
      }
    },
    onDidStartReaderReconnect() {
      setIsReconnecting(true);
      log("info", "onDidStartReaderReconnect");
    },
    onDidSucceedReaderReconnect() {
      setIsReconnecting(false);
      log("info", "onDidSucceedReaderReconnect");
    },
    onDidFailReaderReconnect() {
      setIsReconnecting(false);
      log("error", "onDidFailReaderReconnect");
      Datadog.addError(
        new Error("[usePaymentTerminal] Failed reconnection to reader. Please check the reader."),
      );
    },
    onDidDisconnect() {
      setIsReconnecting(false);
      // If the reader disconnects during an update, the SDK may never report its end. Without this,
      // the reader would seem to be updating for good.
      setUpdateProgress(undefined);
    },
    onDidStartInstallingUpdate: () => setUpdateProgress(0),
    onDidReportReaderSoftwareUpdateProgress: setUpdateProgress,
    onDidFinishInstallingUpdate: () => setUpdateProgress(undefined),
  });

  const [{ getTerminal, setTerminal, payments }] = useState(() => createLink(setStep));
  useLayoutEffect(() => setTerminal(terminal));

  const starting = useRef<Promise<boolean>>(undefined);
  const initializeReader = useCallback(() => {
    starting.current ??= start(getTerminal()).then((fault) => {
      setError(fault);
      setIsInitialized(!fault);
      // Try again next time: the network may be back, or staff may have allowed Bluetooth.
      if (fault) starting.current = undefined;
      return !fault;
    });
    return starting.current;
  }, [getTerminal]);

  const { connectedReader } = terminal;
  const isReaderReady = Boolean(connectedReader) && !isReconnecting && updateProgress === undefined;
  const value = useMemo(
    () => ({
      connectedReader,
      isInitialized,
      isReaderReady,
      updateProgress,
      error,
      setError,
      initializeReader,
      discoveredReaders,
      getTerminal,
      step,
      payments,
    }),
    [
      connectedReader,
      isInitialized,
      isReaderReady,
      updateProgress,
      error,
      initializeReader,
      discoveredReaders,
      getTerminal,
      step,
      payments,
    ],
  );
  return <PaymentTerminalContext value={value}>{children}</PaymentTerminalContext>;
}

/**
 * A payment lasts longer than a render, and each render brings new functions of the SDK. This
 * always passes on the latest.
 */
function createLink(onStep: (step: ReaderStep) => void) {
  let terminal: Terminal | undefined;
  const getTerminal = () => {
    if (!terminal) throw new Error("The card reader's SDK isn't there yet");
    return terminal;
  };
  return {
    getTerminal,
    setTerminal: (latest: Terminal) => void (terminal = latest),
    payments: createReaderPayments({ getTerminal, onStep, sleep }),
  };
}

/** Starts the SDK. Resolves with the error's text, if there is one. */
async function start(terminal: Terminal) {
  try {
    const { error: denied } = await requestPermissions({
      accessFineLocation: {
        title: "Location Permission",
        message: "Stripe Terminal needs access to your location",
        buttonPositive: "Accept",
      },
    });
    if (denied) return `Not allowed: ${Object.keys(denied).join(", ")}`;
    return (await terminal.initialize()).error?.message;
  } catch (error) {
    return error instanceof Error ? error.message : String(error);
  }
}

const log = (level: "error" | "info", event: string, context?: object) =>
  void Datadog.logger[level](`[usePaymentTerminal] ${event}`, { ...context });
