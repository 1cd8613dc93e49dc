import type { ProductType, Store, World } from "../world";
import type { Clock } from "./clock";
import type { Random } from "./random";

export type Money = { amount: number; currency: string };

/** Positive when granted, negative when spent. */
export type CreditsTransaction = Money & {
  id: string;
  name: string;
  expiresAt: string;
  referral: boolean;
};

export type CardOutcome =
  "authenticate" | "expired_card" | "incorrect_cvc" | "insufficient_funds" | "lost_card" | "ok";

export type Card = { id: string; brand: string; last4: string; outcome: CardOutcome };

export type Account = {
  id: string;
  email: string | null;
  emailVerified: boolean;
  phone: string | null;
  phoneVerified: boolean;
  firstName: string;
  lastName: string;
  locale: string | null;
  /** False for an account that only stems from a guest's booking. */
  registrationCompleted: boolean;
  allowsMarketing: boolean;
  cards: Card[];
  hasPaypal: boolean;
  credits: CreditsTransaction[];
  /** Codes of coupons that were given to this customer. */
  coupons: string[];
  redeemed: string[];
  referralCode: string | null;
  deviceTokens: string[];
};

export type Contact = {
  email: string | null;
  firstName: string;
  lastName: string;
  phone: string | null;
  locale: string | null;
};

/** Who asks: what a request's headers say. */
export type Caller = {
  account: Account | null;
  nonce: string | null;
  nonces: Record<string, unknown>;
  platform: string | null;
  appName: string | null;
};

export type ReservationStatus =
  | "CANCELLATION_REQUESTED"
  | "CANCELLED"
  | "CONFIRMED"
  | "FAILED"
  | "NO_SHOW"
  | "PROCESSING"
  | "TIMED_OUT";

export type ReservationSource = "ONLINE" | "PARTNER_ACQUIRED" | "WALK_IN";
export type PaymentSource = "CARD" | "CREDITS" | "STORE";
export type RefundPolicy =
  "MANUAL_REFUND" | "NO_REFUND" | "REFUND_SAME_PAYMENT_METHOD" | "REFUND_TO_CREDITS";

export type Item = { type: ProductType; quantity: number };

export type PricedItem = Item & { price: number; serviceFee: number; subTotal: number };

export type Payment = {
  id: string;
  status: "pending" | "succeeded";
  /** What is still paid, refunds taken off. */
  amount: number;
  currency: string;
  usdExchangeRate: number;
  paymentProvider: "braintree" | "credits" | "store" | "stripe";
  card: { brand: string; last4: string } | null;
};

export type RefundBreakdown = {
  refundPolicy: RefundPolicy;
  currency: string;
  breakdown: { amount: number; source: PaymentSource }[];
};

export type Reservation = {
  id: string;
  reservationCode: string;
  pin: string;
  nonce: string;
  status: ReservationStatus;
  store: Store;
  /** Whose bookings list it belongs to. */
  accountId: string;
  /** Null when a guest gave the address of somebody's account: no proof that it is theirs. */
  userId: string | null;
  contact: Contact;
  bags: number;
  checkedBags: number | null;
  products: PricedItem[];
  checkInDate: string;
  checkOutDate: string;
  checkedInAt: string | null;
  checkedOutAt: string | null;
  insertedAt: string;
  checkInSource: "ADMIN" | "CUSTOMER" | "PARTNER" | null;
  reservationSource: ReservationSource;
  cancellationReason: string | null;
  failureReason: string | null;
  confirmationEmailSentTo: string | null;
  appName: string | null;
  currency: string;
  amount: number;
  serviceFee: number;
  subTotal: number;
  discount: number;
  pricePerBag: number;
  numberOfDays: number;
  nonBillableDays: number;
  couponCode: string | null;
  waiveServiceFee: boolean;
  payments: Payment[];
  lockers: Locker[];
  isFirstReservation: boolean;
  review: { id: string; rating: null; feedback: null; completedAt: null; reasons: [] } | null;
  refund: RefundBreakdown | null;
  /** The booking that took this one's place at another store. */
  movedToId: string | null;
  /** Credits taken when placed; given back when the booking fails. */
  creditsHeld: number;
  /** Set once nothing more is to pay: how many reads still find it processing. */
  readsLeft: number | null;
  /** The back end's own work on the booking is done. */
  isSettled: boolean;
};

export type Locker = {
  type: ProductType;
  status: "CANCELLED" | "CHECKED_IN" | "CHECKED_OUT" | "NEW";
  lockerDoor: string;
  dropOffCode: string;
  pickupCode: string;
  externalReservationId: string;
};

export type Intent =
  | { kind: "payment"; reservationId: string; amount: number; status: "open" | "succeeded" }
  | { kind: "setup"; accountId: string; status: "open" | "succeeded" };

/** Money that really moved: what a card statement would show. */
export type LedgerEntry = Money & {
  id: string;
  at: string;
  kind: "charge" | "refund";
  purpose: "booking" | "cancellation" | "edit" | "failure";
  reservationId: string;
  accountId: string;
  method: "card" | "paypal";
  last4: string | null;
};

export type Message = {
  to: string;
  kind: "app-link" | "cancellation" | "change" | "code" | "confirmation";
  /** The one-time code, for messages that carry one. */
  code: string | null;
  text: string;
  link: string | null;
  at: string;
};

export type Switches = {
  /** Bookings stay "PROCESSING" after they are paid; switching it off lets them go on. */
  keepProcessing: boolean;
  /** Reads after the payment that still find the booking processing. */
  processingReads: number;
  /** Milliseconds from the payment to the confirmation. */
  confirmAfterMs: number;
  /** The next card is refused with this decline code. */
  declineNextCard: string | null;
  /** The next booking fails after its payment, with this reason; the money goes back. */
  failNextBooking: string | null;
  /** Every price takes this long. */
  slowQuotesMs: number;
  tokenLifetimeSeconds: number;
};

export type Backend = {
  readonly world: World;
  readonly clock: Clock;
  readonly appUrl: string;
  random: Random;
  switches: Switches;
  accounts: Map<string, Account>;
  codes: Map<string, { code: string; expiresAt: number; wrongTries: number }>;
  codesSent: number;
  /** Tokens of an earlier generation are refused. */
  tokenGeneration: { access: number; refresh: number };
  usedRefreshTokens: Set<string>;
  usedPaypalNonces: Set<string>;
  reservations: Map<string, Reservation>;
  intents: Map<string, Intent>;
  ledger: LedgerEntry[];
  outbox: Message[];
  newsletter: Set<string>;
  /** Called with the id of each reservation that changed. */
  onChange: (reservationId: string) => void;
};
