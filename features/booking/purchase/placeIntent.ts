import type { ReservationPaymentReceiver } from "@/api/enums";
import type {
  PlaceGuestReservationIntentMutation,
  PlaceGuestReservationIntentMutationVariables,
  PlaceReservationIntentMutation,
  PlaceReservationIntentMutationVariables,
} from "@/api/generated/types";
import type {
  ConfirmPayment,
  PaymentMethod,
  PaymentFacts,
  ShippingContact,
} from "@/features/payments";

import type { ReplacedBooking } from "../changes/replacedBooking";
import type { Order } from "./order";

export interface BookArguments {
  paymentMethod: PaymentMethod;
  paymentMethodId?: string;
  paymentReceiver?: ReservationPaymentReceiver;
  /** Who a guest is. */
  shippingContact?: ShippingContact;
  paypalPaymentMethodNonce?: string;
  /** Books for the person at the screen, whoever is signed in on the device. */
  skipAuthentication?: boolean;
  confirmPayment?: ConfirmPayment;
  /** Asks the card service; rejects when it can't be reached. */
  readPayment?: (secret: string) => Promise<PaymentFacts>;
  /** Ends an earlier payment that hasn't been made; answers whether it is over. */
  endPayment?: (secret: string) => Promise<boolean>;
  /** Closes the wallet's sheet. */
  cancelPayment?: () => Promise<void> | void;
  /** What a wallet's sheet has shown, in hundredths: no other amount may be taken. */
  shownAmount?: number;
  /** The customer knows that an earlier try may have gone through, and wants this one as well. */
  isDespiteUnfinished?: boolean;
  /** What the screen has said will be given up for this one. */
  replaces?: ReplacedBooking;
}

export interface PlacingSdk {
  PlaceReservationIntent: (
    variables: PlaceReservationIntentMutationVariables,
  ) => Promise<PlaceReservationIntentMutation>;
  PlaceGuestReservationIntent: (
    variables: PlaceGuestReservationIntentMutationVariables,
  ) => Promise<PlaceGuestReservationIntentMutation>;
}

export interface Customer {
  /** Absent for a guest, empty while a signed-in customer's profile hasn't loaded. */
  userId?: string;
  locale?: string;
}

type Intent = NonNullable<PlaceReservationIntentMutation["placeReservationIntent"]>;
export type PlacedReservation = NonNullable<Intent["reservation"]>;
export type PlacedIntent = Intent & { reservation: PlacedReservation };

/** Asks the back end to book; the payment comes after. */
export async function placeIntent(
  sdk: PlacingSdk,
  order: Order,
  customer: Customer,
  args: BookArguments,
): Promise<PlacedIntent> {
  const { stay, useCredits, waiveServiceFee, reservationSource, price } = order;
  const { locale } = customer;
  const { paymentReceiver, shippingContact, paypalPaymentMethodNonce } = args;
  // What is free on screen must not find anything to charge.
  const paymentMethodId = price.card === 0 ? undefined : args.paymentMethodId;
  const common = { waiveServiceFee, paymentMethodId, paymentReceiver, reservationSource };

  if (customer.userId !== undefined) {
    const input = { ...stay, ...common, locale, useCredits };
    const { placeReservationIntent } = await sdk.PlaceReservationIntent({ input });
    return checked(placeReservationIntent, "placeReservationIntent");
  }
  if (!shippingContact) throw new Error("Invalid shippingContact");
  const { email, firstName, lastName, phone } = shippingContact;
  const user = { email, firstName, lastName, phone, locale };
  const input = { reservation: stay, ...common, paypalPaymentMethodNonce, user };
  const { placeGuestReservationIntent } = await sdk.PlaceGuestReservationIntent({ input });
  return checked(placeGuestReservationIntent, "placeGuestReservationIntent");
}

function checked(intent: Intent | null | undefined, name: string): PlacedIntent {
  if (!intent?.reservation) throw new Error(`Invalid ${name}`);
  return intent as PlacedIntent;
}
