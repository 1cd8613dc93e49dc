import type { BookArguments, Booked } from "@/features/booking";
import type { ConfirmPayment, PaypalApproval, WalletHandOff } from "@/features/payments";
import { IgnorableError } from "@tarvik/utils/IgnorableError";
import { nop } from "@tarvik/utils/nop";

/** What is chosen when a pay button is pressed. */
export type WayToPay =
  /** Nothing is left to pay, however the customer would. */
  | { kind: "free" }
  | { kind: "newCard" }
  | { kind: "savedCard"; cardId: string }
  | { kind: "reception" }
  /** With an approval just given, or with the agreement that the account holds. */
  | { kind: "paypal"; approval?: PaypalApproval }
  | { kind: "wallet"; handOff: WalletHandOff };

/** What the screens above the checkout have learnt so far. */
export interface Moment {
  isSignedIn: boolean;
  /** Absent until the profile has loaded. */
  userId: string | undefined;
  hasPaypalAgreement: boolean;
  /** The price on screen is the basket's. */
  isPriceReady: boolean;
  /** The customer has gone elsewhere. */
  isLeft: boolean;
}

export interface PressSteps {
  look: () => Moment;
  /** Settles once the screens have learnt something new. */
  nextLook: () => Promise<void>;
  signUp: () => Promise<void>;
  saveCard: () => Promise<{ id: string }>;
  savePaypal: (nonce: string) => Promise<void>;
  loadProfile: () => Promise<unknown>;
  confirmCardPayment: (clientSecret: string, cardId: string) => ReturnType<ConfirmPayment>;
  /** Fails when what comes back for a replaced booking isn't what the screen has said. */
  holdRefund?: () => Promise<void>;
  book: (args: BookArguments) => Promise<Booked>;
  pause: (ms: number) => Promise<void>;
}

/** PayPal needs a moment until a guest's approval can be charged. */
const APPROVAL_MS = 5000;

/** For what a call has answered to reach the screens, and for their price to come. */
const PATIENCE_MS = 30_000;

/** One press: an account for a guest, the card or the agreement saved, the booking placed and paid. */
export async function press(
  way: WayToPay,
  shownAmount: number | undefined,
  steps: PressSteps,
): Promise<Booked> {
  const { look, pause, loadProfile } = steps;
  const isUntilLeft = async (isReached: (moment: Moment) => boolean) => {
    let late: Promise<never> | undefined;
    while (!look().isLeft && !isReached(look())) {
      late ??= pause(PATIENCE_MS).then(() => {
        throw new Error("The checkout did not get ready in time");
      });
      await Promise.race([steps.nextLook(), late]);
    }
    late?.catch(nop);
    if (look().isLeft) throw new IgnorableError("The checkout was left");
  };

  // Wallets and PayPal say who pays: that is enough for a guest.
  const bringsContact = way.kind === "wallet" || (way.kind === "paypal" && way.approval);
  if (!look().isSignedIn && !bringsContact) {
    await steps.signUp();
    await isUntilLeft(({ isSignedIn, userId }) => isSignedIn && Boolean(userId));
  }
  const payment = await prepare(way, steps);
  // Without the profile nobody could tell this customer's earlier bookings from somebody else's.
  if (look().isSignedIn && !look().userId) await loadProfile();
  await steps.holdRefund?.();
  await isUntilLeft(({ isSignedIn, userId, isPriceReady }) =>
    Boolean(isPriceReady && (!isSignedIn || userId)),
  );
  return steps.book({ shownAmount, ...payment });
}

async function prepare(way: WayToPay, steps: PressSteps): Promise<BookArguments> {
  switch (way.kind) {
    case "free":
      return { paymentMethod: "CARD" };
    case "reception":
      return { paymentMethod: "directPayment", paymentReceiver: "STORE" };
    case "wallet": {
      const { paymentMethodName, ...approval } = way.handOff;
      return { paymentMethod: paymentMethodName, ...approval };
    }
    case "paypal":
      return preparePaypal(way.approval, steps);
    case "savedCard":
      return payWithCard(way.cardId, steps);
    case "newCard":
      return payWithCard((await steps.saveCard()).id, steps);
  }
}

const payWithCard = (id: string, steps: PressSteps): BookArguments => ({
  paymentMethod: "CARD",
  confirmPayment: (clientSecret) => steps.confirmCardPayment(clientSecret, id),
});

async function preparePaypal(
  approval: PaypalApproval | undefined,
  steps: PressSteps,
): Promise<BookArguments> {
  const payment = { paymentMethod: "paypal", paymentMethodId: "paypal" } as const;
  if (!approval) return payment;
  const { nonce, details } = approval;
  const { isSignedIn, hasPaypalAgreement } = steps.look();
  if (isSignedIn) {
    // An earlier press may have saved it, and then not booked.
    if (!hasPaypalAgreement) await steps.savePaypal(nonce);
    return payment;
  }
  await steps.pause(APPROVAL_MS);
  const shippingContact = { ...details, phone: details.phone ?? "" };
  return { ...payment, paypalPaymentMethodNonce: nonce, shippingContact };
}
