import { RefundReason } from "@/api/enums";
import { canMove, howToCancel, type RefundWay, type Reservation } from "@/features/booking";

import { needsFeedback } from "./feedbackRules";

type RefundMethod = RefundWay["preferredPolicy"];

/** Where the customer stands on the way to a cancellation. */
export interface CancelFlow {
  /** The screen began with other stores, not with the reasons. */
  readonly isRebookRoute: boolean;
  /** The booking was cancelled before the screen opened, but can still lead to another one. */
  readonly wasCancelled: boolean;
  readonly step: "pickReason" | "addFeedback" | "rebook";
  /** The sheet over the step: it asks for a photo of the closed store, or for the last "yes". */
  readonly sheet: "photo" | "question" | undefined;
  readonly chosenReason: RefundReason | undefined;
  readonly feedback: string;
  readonly refundMethod: RefundMethod | undefined;
  /** The customer has sent a photo, or has none. */
  readonly hasAnsweredPhoto: boolean;
  /** "Continue" was pressed, and the app still asks the back end what comes next. */
  readonly isChecking: boolean;
  /** Counts what was begun or given up, so that the answer to an earlier request is recognised. */
  readonly attempt: number;
  readonly request: "none" | "sent" | "done";
}

export type CancelEvent =
  | { type: "reason"; reason: RefundReason | undefined }
  | { type: "feedback"; text: string }
  | { type: "refundMethod"; method: RefundMethod }
  | { type: "continue" }
  /** What "continue" has found out: other stores, or that the booking can be cancelled. */
  | { type: "storesFound"; attempt: number }
  | { type: "ready"; attempt: number; canSendPhoto: boolean }
  /** It failed, or led to another screen. */
  | { type: "checkEnded"; attempt: number }
  | { type: "photoSent" }
  | { type: "photoSaved"; attempt: number }
  | { type: "photoSkipped" }
  | { type: "closeSheet" }
  | { type: "back" }
  | { type: "cancel" }
  | { type: "cancelFailed" }
  | { type: "cancelled" };

export const openCancelFlow = (
  opening: Pick<CancelFlow, "isRebookRoute" | "wasCancelled">,
): CancelFlow => ({
  ...opening,
  step: opening.isRebookRoute ? "rebook" : "pickReason",
  sheet: undefined,
  chosenReason: undefined,
  feedback: "",
  refundMethod: undefined,
  hasAnsweredPhoto: false,
  isChecking: false,
  attempt: 0,
  request: "none",
});

/** Whether there is a step before this one. Sheets don't count. */
export const isPastFirstStep = ({ isRebookRoute, step }: CancelFlow) =>
  !isRebookRoute && step !== "pickReason";

/** Whether "back" stays on the screen. */
export const canStepBack = (flow: CancelFlow) => flow.sheet !== undefined || isPastFirstStep(flow);

const isLate = (flow: CancelFlow, event: CancelEvent) =>
  "attempt" in event && event.attempt !== flow.attempt;

/** Where an event leads. A late answer, to what the customer has given up, changes nothing. */
export function cancelFlow(flow: CancelFlow, event: CancelEvent): CancelFlow {
  if (isLate(flow, event)) return flow;
  const { step, chosenReason } = flow;
  const next = { ...flow, attempt: flow.attempt + 1, isChecking: false };
  const question = { ...next, sheet: "question", refundMethod: undefined } as const;
  switch (event.type) {
    case "reason": {
      const hasAnsweredPhoto = flow.hasAnsweredPhoto && event.reason === chosenReason;
      return { ...next, chosenReason: event.reason, hasAnsweredPhoto };
    }
    case "feedback":
      return { ...flow, feedback: event.text };
    case "refundMethod":
      return { ...flow, refundMethod: event.method };
    case "continue":
      return step === "pickReason" && chosenReason && needsFeedback(chosenReason)
        ? { ...next, step: "addFeedback" }
        : { ...next, isChecking: true };
    case "storesFound":
      return { ...next, step: "rebook" };
    case "ready": {
      const isClosed = chosenReason === RefundReason.StoreClosed;
      return isClosed && event.canSendPhoto && !flow.hasAnsweredPhoto
        ? { ...next, sheet: "photo" }
        : question;
    }
    case "photoSaved":
    case "photoSkipped":
      return { ...question, hasAnsweredPhoto: true };
    case "checkEnded":
    case "photoSent":
      return next;
    case "closeSheet":
      return flow.request === "sent" ? next : { ...next, sheet: undefined };
    case "back":
      if (flow.sheet) return cancelFlow(flow, { type: "closeSheet" });
      return isPastFirstStep(flow) ? { ...next, step: "pickReason" } : next;
    case "cancel":
      return { ...flow, request: "sent" };
    case "cancelFailed":
      return { ...flow, request: "none" };
    case "cancelled":
      return { ...flow, request: "done", sheet: undefined };
  }
}

export type CancelPage =
  | CancelFlow["step"]
  | "result"
  /** The customer pays at the store, so only its counter can cancel. */
  | "counter"
  /** Nothing can be done here: the screen opens the help, or the booking. */
  | "help"
  | "booking";

/** What the screen shows: the flow's step, unless the booking can't be cancelled here. */
export function getCancelPage(
  flow: CancelFlow,
  reservation: Reservation,
  openedDoors: readonly string[],
): CancelPage {
  if (flow.request === "done") return "result";
  if (flow.wasCancelled) return flow.step;
  const wayToCancel = howToCancel(reservation);
  if (wayToCancel === "none") return "booking";
  if (wayToCancel !== "cancel" && wayToCancel !== "request") return wayToCancel;
  // Another store can't hand out bags that are in this one.
  return flow.isRebookRoute && !canMove(reservation, openedDoors) ? "help" : flow.step;
}
