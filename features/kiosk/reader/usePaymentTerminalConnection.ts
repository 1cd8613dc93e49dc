import { useEffect, useRef } from "react";

import { useStorageSpot } from "@/features/booking";
import { Config } from "@tarvik/config/config";
import { useKioskStore } from "@tarvik/kiosk/useKioskStore";
import { sleep } from "@tarvik/utils/sleep";

import { usePaymentTerminal } from "./PaymentTerminalProvider";

const SEARCH_SECONDS = 30;
const PAUSE_MS = 10_000;
const LONGEST_PAUSE_MS = 15 * 60_000;

/** Searches for the tablet's card reader while none is connected. */
export function usePaymentTerminalConnection() {
  const { connectedReader, initializeReader, discoveredReaders, getTerminal, setError } =
    usePaymentTerminal();
  const ownSerialNumber = useKioskStore.useReaderSerialNumber();
  const currency = useStorageSpot()?.currency;
  const locationId = currency && locationFor(currency);
  const isConnected = Boolean(connectedReader);
  const isConnecting = useRef(false);

  useEffect(() => {
    if (currency && !locationId) setError(`There is no card reader location for ${currency}`);
  }, [currency, locationId, setError]);

  useEffect(() => {
    if (!locationId || isConnected) return;
    let isOver = false;
    void (async () => {
      // Without a network or a permission the SDK can't start. Try again, with longer and longer
      // pauses.
      for (let pause = PAUSE_MS; !(await initializeReader()); pause *= 2) {
        await sleep(Math.min(pause, LONGEST_PAUSE_MS));
        if (isOver) return;
      }
      // Run one search at a time: the SDK refuses a second one.
      for (; !isOver; await sleep(PAUSE_MS)) {
        // While it connects, the reader may install an update for minutes. A search could break
        // that off.
        if (isConnecting.current) continue;
        const { error } = await getTerminal()
          .discoverReaders({ discoveryMethod: "bluetoothScan", timeout: SEARCH_SECONDS })
          // Catch every error: if this loop ended, nobody would start it again for months.
          .catch((error: Error) => ({ error }));
        if (isOver) return;
        if (error) setError(error.message);
      }
    })();
    return () => {
      isOver = true;
    };
  }, [locationId, isConnected, initializeReader, getTerminal, setError]);

  const reader = ownSerialNumber
    ? discoveredReaders.find(({ serialNumber }) => serialNumber === ownSerialNumber)
    : discoveredReaders[0];
  useEffect(() => {
    if (!reader || !locationId || isConnected || isConnecting.current) return;
    isConnecting.current = true;
    getTerminal()
      .connectReader({
        discoveryMethod: "bluetoothScan",
        reader,
        locationId,
        autoReconnectOnUnexpectedDisconnect: true,
      })
      .then(({ error }) => {
        setError(error?.message);
        if (!error && reader.serialNumber) {
          useKioskStore.getState().keepReader(reader.serialNumber);
        }
      })
      .catch((error) => setError(String(error)))
      .finally(() => {
        isConnecting.current = false;
      });
    // Try again each time the search finds readers, even the one that refused before.
  }, [reader, discoveredReaders, locationId, isConnected, getTerminal, setError]);
}

function locationFor(currency: string) {
  const locations: Record<string, string> = Config.stripeTerminalLocations;
  return locations[currency];
}
