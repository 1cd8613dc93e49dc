import { RefundPolicy, type RefundReason } from "@/api/enums";
import type {
  CancelReservationMutation,
  CancelReservationMutationVariables,
  RefundBreakdownQuery,
  RefundBreakdownQueryVariables,
} from "@/api/generated/types";
import {
  type Change,
  type Outcome,
  type RefundPlan,
  refundPlan,
  type RefundWay,
} from "@/features/booking";

/** The plan with the currency of its amounts. */
export type PricedPlan = RefundPlan & { currency: string | null | undefined };

export interface CancelSdk {
  RefundBreakdown: (variables: RefundBreakdownQueryVariables) => Promise<RefundBreakdownQuery>;
  CancelReservation: (
    variables: CancelReservationMutationVariables,
  ) => Promise<CancelReservationMutation>;
}

/** The ways for which the back end is asked what comes back. */
export const REFUND_POLICIES = [
  RefundPolicy.RefundSamePaymentMethod,
  RefundPolicy.RefundToCredits,
] as const;

/** From the answers for those ways, in their order. */
export function toPricedPlan([sameWay, asCredits]: readonly (RefundBreakdownQuery | undefined)[]) {
  const answer = sameWay?.refundBreakdown;
  if (!answer || !asCredits?.refundBreakdown) return undefined;
  return { ...refundPlan(answer, asCredits.refundBreakdown), currency: answer.currency };
}

export const askRefunds = (sdk: CancelSdk, id: string, reason: RefundReason) =>
  Promise.all(
    REFUND_POLICIES.map((preferredPolicy) => sdk.RefundBreakdown({ id, reason, preferredPolicy })),
  );

export interface Cancellation {
  reservationId: string;
  reason: RefundReason;
  /** Absent where nothing comes back, or a person decides. */
  preferredPolicy: RefundWay["preferredPolicy"] | undefined;
  userFeedback: string;
}

interface Terms {
  /** What the customer has read. */
  shown: PricedPlan;
  /** The same for this moment. */
  ask: () => Promise<PricedPlan>;
}

export const toCancelChange = (
  sdk: CancelSdk,
  input: Cancellation,
  { shown, ask }: Terms,
): Change<PricedPlan, CancelReservationMutation> => ({
  reservationId: input.reservationId,
  name: JSON.stringify(["cancel", input.reason, input.preferredPolicy]),
  shown,
  askTerms: ask,
  send: () => sdk.CancelReservation({ input }),
  isDone: ({ status }) => status === "CANCELLED" || status === "CANCELLATION_REQUESTED",
});

interface Steps {
  change: (
    wish: Change<PricedPlan, CancelReservationMutation>,
  ) => Promise<Outcome<PricedPlan, CancelReservationMutation>>;
  /** Whether a move that got no answer has taken the booking along. */
  isMovedAway: (reservationId: string) => Promise<boolean>;
  forgetMove: (reservationId: string) => Promise<unknown>;
}

/** What a press has led to: the booking may have been moved before it could be cancelled. */
export async function cancelBooking(
  wish: Change<PricedPlan, CancelReservationMutation>,
  { change, isMovedAway, forgetMove }: Steps,
) {
  const outcome = await change(wish);
  // A moved booking can be cancelled, too, but gives nothing back.
  const isGivenBack = outcome.kind === "done" && wish.shown?.kind !== "nothing";
  if (isGivenBack && outcome.answer) await forgetMove(wish.reservationId);
  else if (await isMovedAway(wish.reservationId)) return { kind: "moved" } as const;
  return outcome;
}
