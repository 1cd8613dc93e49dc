import { lazyPart } from "@tarvik/rn-app/lazyPart";
import { ScreenLoader } from "@tarvik/rn-app/ScreenLoader";

// The index is part of the app's first load, which manages no cards.

export const PaymentMethodsScreen = lazyPart(
  async () => (await import("./methods/PaymentMethodsScreen")).PaymentMethodsScreen,
  <ScreenLoader />,
);
export const AddPaymentMethodScreen = lazyPart(
  async () => (await import("./methods/AddPaymentMethodScreen")).AddPaymentMethodScreen,
  <ScreenLoader />,
);
