import { Stack } from "expo-router";

import { theme } from "@tarvik/theme/theme";

import { KioskStoreProvider } from "./KioskStoreProvider";
import { PaymentTerminalProvider } from "./reader/PaymentTerminalProvider";
import { useEndBrokenOffPayment } from "./reader/useEndBrokenOffPayment";
import { usePaymentTerminalConnection } from "./reader/usePaymentTerminalConnection";

/** Keeps the card reader and the store from guest to guest. */
export function KioskLayout() {
  return (
    <PaymentTerminalProvider>
      <KioskStoreProvider>
        <ReaderConnection />
        <Stack
          screenOptions={{
            animation: "fade",
            headerShown: false,
            contentStyle: { backgroundColor: theme.color("white") },
            gestureEnabled: false,
          }}
        />
      </KioskStoreProvider>
    </PaymentTerminalProvider>
  );
}

function ReaderConnection() {
  usePaymentTerminalConnection();
  useEndBrokenOffPayment();
  return null;
}
