import type { CheckoutError } from "@/features/payments";

import { type HeldApproval, keepApproval, OUTCOME_UNKNOWN } from "./heldApproval";
import type { ChosenPayment } from "./press";

/** The part of the form that a press has found incomplete. */
export interface Missing {
  part: "contact" | "card";
}

/** Why the last press didn't book. */
interface Failure {
  /** Absent if there is nothing to tell, as after the customer has closed a wallet. */
  text: string | undefined;
  /** The unpaid booking that keeps the place from this one. */
  heldBy?: string;
}

export interface PayFlow {
  /** Where the customer is: at the form, at PayPal's page, or waiting for the booking. */
  readonly stage: "form" | "paypal" | "paying";
  /** A new object for each press, so that each press leads to the missing part. */
  readonly missing?: Missing;
  readonly failure?: Failure;
  readonly heldApproval?: HeldApproval;
  /**
   * The customer has read that an earlier try may have gone through. If they press again, they want
   * another booking all the same.
   */
  readonly isDespiteUnfinished: boolean;
}

export type PayEvent =
  /** A pay button was pressed. The form is checked first. */
  | { type: "pressed" }
  | { type: "incomplete"; part: Missing["part"]; text?: string }
  | { type: "paypalOpened" }
  | { type: "paypalClosed" }
  /** PayPal or a wallet failed before the app began to book. */
  | { type: "approvalFailed"; text: string | undefined }
  /** The app begins to book. */
  | { type: "started" }
  | {
      type: "failed";
      chosen: ChosenPayment;
      error: Partial<CheckoutError>;
      text: string | undefined;
    }
  /** The customer has cancelled, or the press is over without a booking. */
  | { type: "ended" }
  | { type: "booked" };

export const initialPayFlow: PayFlow = { stage: "form", isDespiteUnfinished: false };

/** What the checkout knows of its payment after an event. */
export function payFlow(flow: PayFlow, event: PayEvent): PayFlow {
  switch (event.type) {
    case "pressed":
      return { ...flow, failure: undefined };
    case "incomplete":
      return { ...flow, missing: { part: event.part }, failure: { text: event.text } };
    case "paypalOpened":
      return { ...flow, stage: "paypal", failure: undefined };
    case "paypalClosed":
      // PayPal's button also reports this when it is removed, which happens while the app books.
      return flow.stage === "paypal" ? { ...flow, stage: "form" } : flow;
    case "approvalFailed":
      return { ...flow, failure: { text: event.text } };
    case "started":
      return { ...flow, stage: "paying", missing: undefined, failure: undefined };
    case "failed": {
      const { chosen, error, text } = event;
      return {
        ...flow,
        failure: { text, heldBy: error.heldBy },
        heldApproval: keepApproval(flow.heldApproval, chosen, error),
        isDespiteUnfinished: error.code === OUTCOME_UNKNOWN,
      };
    }
    case "ended":
      return { ...flow, stage: "form" };
    case "booked":
      return { ...flow, stage: "form", heldApproval: undefined };
  }
}
