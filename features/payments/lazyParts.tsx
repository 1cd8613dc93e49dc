import { lazyPart } from "@tarvik/rn-app/lazyPart";
import { ScreenLoader } from "@tarvik/rn-app/ScreenLoader";

// The app loads this folder's index when it starts, but needs these screens only later.

export const PaymentMethodsScreen = lazyPart(
  async () => (await import("./methods/PaymentMethodsScreen")).PaymentMethodsScreen,
  <ScreenLoader />,
);
export const AddPaymentMethodScreen = lazyPart(
  async () => (await import("./methods/AddPaymentMethodScreen")).AddPaymentMethodScreen,
  <ScreenLoader />,
);
