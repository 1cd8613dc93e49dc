import { useEffect, useEffectEvent } from "react";

import { useRefundBreakdownQuery } from "@/api/hooks";
import { RefundReason } from "@/api/enums";
import {
  canMove,
  getPaidWith,
  isLocker,
  PaidWith,
  type Reservation,
  whereAreBags,
} from "@/features/booking";
import { ChangeBookingModal, OwnerPage } from "@/features/reservation";
import { preloadStoreSelector } from "@/features/store";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useIsHere } from "@tarvik/navigation/useIsHere";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { useFailedQuery } from "@tarvik/query-cache/useFailedQuery";
import { useBackHandler } from "@tarvik/rn-app/useBackHandler";
import { AfterOpening } from "@tarvik/rn-components/AfterOpening";
import { closeOnBack } from "@tarvik/rn-components/closeOnBack";
import { ToastsInFront } from "@tarvik/rn-components/ToastsInFront";
import { ScreenLoader } from "@tarvik/rn-app/ScreenLoader";
import { whenIdle } from "@tarvik/utils/whenIdle";

import { SoughtBooking } from "../rebook/SoughtBooking";
import { useMovedBooking } from "../rebook/useMovedBooking";
import { useOtherAccount } from "../rebook/useOtherAccount";
import { AddFeedback } from "./AddFeedback";
import { CancelBreakdown } from "./CancelBreakdown";
import { toRefundReason } from "./cancelRules";
import { ChooseRefundMethodModal } from "./ChooseRefundMethodModal";
import { isFeedbackEnough } from "./feedbackRules";
import { PickReason } from "./PickReason";
import { RebookStep } from "./RebookStep";
import { StoreClosedProofModal } from "./StoreClosedProofModal";
import { useCancellation } from "./useCancellation";
import { useCancellationReasons } from "./useCancellationReasons";

/** Behind two routes: one begins with the reasons, the other with stores nearby. */
export function CancelBookingScreen({ isRebookRoute = false }: { isRebookRoute?: boolean }) {
  useEffect(() => whenIdle(preloadStoreSelector), []);
  const { params } = useRouteParams<{ reservationId: string }>();
  const { isFound, isSought } = useMovedBooking(params.reservationId);
  if (isFound) return <ScreenLoader />;
  return (
    <OwnerPage>
      {(reservation, goBack) =>
        isSought(reservation) ? (
          <SoughtBooking onGoBack={goBack} />
        ) : (
          <ToastsInFront>
            <CancelBookingPage {...{ reservation, isRebookRoute, goBack }} />
          </ToastsInFront>
        )
      }
    </OwnerPage>
  );
}

interface PageProps {
  reservation: Reservation;
  isRebookRoute: boolean;
  goBack: () => void;
}

function CancelBookingPage({ reservation: latest, isRebookRoute, goBack }: PageProps) {
  const cancellation = useCancellation({ latest, isRebookRoute, goBack });
  const { reservation, way, step, sheet, reason, chosenReason, refund, stepBack } = cancellation;
  const { openedDoors, wasCancelled } = cancellation;
  const reasons = useCancellationReasons({
    reservationSource: reservation.reservationSource,
    isLockerReservation: isLocker(reservation.checkInMethod),
  });
  const otherAccount = useOtherAccount(reservation);
  const isHere = useIsHere();
  useBackHandler(() => isHere() && stepBack());
  const isInside = way !== "result" && !isRebookRoute && step !== "pickReason";
  const stepBackInBrowser = useEffectEvent(() => void stepBack());
  useEffect(() => (isInside ? closeOnBack(() => stepBackInBrowser()) : undefined), [isInside]);
  const back = () => void (stepBack() || goBack());

  if (way === "result") return <Result reservation={latest} reason={reason} />;
  if (way === "counter") return <ChangeBookingModal visible onDismiss={goBack} />;
  // No other store takes bags that lie in this one.
  if (
    way === "none" ||
    way === "help" ||
    (isRebookRoute && !wasCancelled && !canMove(reservation, openedDoors))
  ) {
    return <Elsewhere reservationId={reservation.id} isHelp={way !== "none"} />;
  }

  return (
    <>
      {step === "pickReason" && (
        <PickReason
          reasons={reasons}
          reason={chosenReason}
          loading={cancellation.isBusy}
          canContinue={chosenReason !== undefined}
          selectReason={cancellation.selectReason}
          goBack={back}
          nextStep={cancellation.nextStep}
        />
      )}
      {step === "addFeedback" && (
        <AddFeedback
          selectedReason={chosenReason}
          feedback={cancellation.feedback}
          setFeedback={cancellation.setFeedback}
          loading={cancellation.isBusy}
          canContinue={
            chosenReason !== undefined && isFeedbackEnough(chosenReason, cancellation.feedback)
          }
          canEdit={cancellation.canEdit}
          changeReservation={cancellation.changeReservation}
          goBack={back}
          nextStep={cancellation.nextStep}
        />
      )}
      {step === "rebook" && (
        <RebookStep cancellation={cancellation} isRebookRoute={isRebookRoute} onGoBack={back} />
      )}
      <AfterOpening isOpen={sheet === "photo"}>
        <StoreClosedProofModal
          visible={sheet === "photo"}
          loading={cancellation.isSavingProof}
          onDismiss={cancellation.closeSheet}
          onSubmit={cancellation.submitPhoto}
          onSkip={cancellation.skipPhoto}
        />
      </AfterOpening>
      <AfterOpening isOpen={sheet === "question"}>
        <ChooseRefundMethodModal
          visible={sheet === "question"}
          loading={cancellation.isCancelling}
          plan={refund.plan}
          hasFailed={refund.hasFailed}
          onRetry={refund.retry}
          refundMethod={cancellation.refundMethod}
          onChange={cancellation.setRefundMethod}
          onCancel={cancellation.confirm}
          onDismiss={cancellation.closeSheet}
          hasBagsAtStore={whereAreBags(reservation, openedDoors) === "inside"}
          wasFree={reservation.payments?.length === 0}
          isPaid={getPaidWith(reservation) !== PaidWith.DirectPayment}
          otherAccount={otherAccount}
        />
      </AfterOpening>
    </>
  );
}

interface ResultProps {
  reservation: Reservation;
  reason: RefundReason | undefined;
}

/** Asked for anew: what was given back may differ from what was chosen. */
function Result({ reservation, reason }: ResultProps) {
  const navigation = useMainNavigation();
  const given = toRefundReason(reservation.cancellationReason?.toUpperCase()) ?? reason;
  const { data } = useRefundBreakdownQuery(
    { id: reservation.id, reason: given ?? RefundReason.Other },
    { gcTime: 0, refetchOnWindowFocus: false },
  );
  const { hasFailed } = useFailedQuery("RefundBreakdown");
  const leave = () =>
    navigation.reset({
      routes: [
        { name: AppRoute.Search },
        { name: AppRoute.Settings },
        { name: AppRoute.Reservations },
      ],
    });
  if (!data && !hasFailed) return <ScreenLoader />;
  return (
    <CancelBreakdown
      data={data?.refundBreakdown ?? undefined}
      reservation={reservation}
      goBack={leave}
    />
  );
}

/** For who came by a link to what can't be done here. */
function Elsewhere({ reservationId, isHelp }: { reservationId: string; isHelp: boolean }) {
  const navigation = useMainNavigation();
  const pathname = isHelp ? AppRoute.GetHelp : AppRoute.Confirmation;
  useEffect(() => {
    if (pathname === AppRoute.GetHelp) {
      navigation.replace({ pathname, params: { reservationId } });
    } else navigation.returnTo(pathname, { reservationId });
  }, [navigation, pathname, reservationId]);
  return <ScreenLoader />;
}
