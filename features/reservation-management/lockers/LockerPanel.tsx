import { activateKeepAwakeAsync, deactivateKeepAwake } from "expo-keep-awake";
import { useEffect, useMemo, useState } from "react";

import { RefundReason } from "@/api/enums";
import { HelpReason } from "@/api/helpReason";
import { getReservationDate, parseStorageSpot, type Reservation } from "@/features/booking";
import { useBrightScreen, useReservationSupport } from "@/features/reservation";
import { useLockerSizes } from "@/features/stay";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { hasSupport } from "@tarvik/intercom/support";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { Panel } from "@tarvik/rn-components/Panel";
import { PanelStep, type PanelStepProps } from "@tarvik/rn-components/PanelStep";
import { ToastPlace } from "@tarvik/rn-components/ToastsInFront";
import { tw } from "@tarvik/theme/tw";
import { notFalsy } from "@tarvik/utils/notFalsy";

import { canGoBack, LockerStep } from "./lockerFlow";
import { getLargerSize, howToFit, isLastDoor } from "./lockerRules";
import type { LockerVisit } from "./lockerVisits";
import {
  BagsDontFitStep,
  ConfirmationStep,
  FailedStep,
  IssuesStep,
  NoOverloadingStep,
  PendingStep,
  QrCodeStep,
  RebookLockerStep,
  SuccessStep,
  TimeoutStep,
  TimerStep,
} from "./panelSteps";
import { useBookingRead } from "./useBookingRead";
import { getEventProperties, type LockerOpening, useLockerVisit } from "./useLockerVisit";

/** On a phone, the main button of these steps stands above the other one. */
const MAIN_FIRST = "flex-col-reverse gap-4 pb-0 md:flex-row md:pb-4";

interface Props {
  reservation: Reservation;
  opening: LockerOpening;
  visible: boolean;
  keepVisit: (doorId: string, visit: LockerVisit | undefined) => void;
  /** Goes back to the list of doors. */
  onClose: () => void;
  /** Goes back to the booking. */
  onDone: () => void;
}

/** Leads through one door that opens by a code, step by step. */
export function LockerPanel({ reservation, opening, visible, keepVisit, onClose, onDone }: Props) {
  const { t } = useTranslation();
  const navigation = useMainNavigation();
  const { isCreatingConversation, createConversation } = useReservationSupport(reservation.id);
  const visit = useLockerVisit({ reservation, opening, isOpen: visible, keepVisit });
  const { flow, door, dopuTimeout, asking, send, track } = visit;
  const { isPickup, step, isTicked } = flow;
  // Look for a larger door from the timer's step on: then the answer is there when the customer is
  // at the door, and the first steps aren't slowed down.
  const mayNotFit = visible && !isPickup && step >= LockerStep.Timer;
  const offer = useLargerSize(reservation, door?.type, mayNotFit);

  const code = isPickup ? door?.pickupCode : door?.dropOffCode;
  const isCodeShown = visible && step === LockerStep.Code;
  const loading = useMissingCode(isCodeShown && !code);
  useBrightScreen(isCodeShown);
  useScreenAwake(isCodeShown);

  const goOn = () => send({ type: "continue", now: Date.now() });
  const tick = { checkboxState: isTicked, onPressCheckbox: () => send({ type: "tick" }) };
  const ask = (reason: HelpReason) => () => void createConversation({ reason });
  const help = (text: string, reason: HelpReason): PanelStepProps =>
    hasSupport()
      ? {
          secondaryActionCTA: text,
          secondaryActionProps: { onPress: ask(reason), loading: isCreatingConversation },
        }
      : {};

  /** The customer has the bags, so the app can forget this door. */
  function forgetDoor() {
    keepVisit(opening.doorId, undefined);
    onDone();
  }

  function findRoom() {
    if (!door) return;
    const remedy = howToFit(reservation, door, Boolean(offer.largest) || !offer.isKnown);
    if (remedy === "largerDoor") return send({ type: "largerDoor" });
    if (remedy === "support") return ask(HelpReason.MyBagsCannotFitInTheLocker)();
    onDone();
    navigation.navigate(AppRoute.RebookAtOtherStore, {
      reservationId: reservation.id,
      alternative: "refund",
      reason: RefundReason.MyBagsCannotFitInTheLocker,
      contactReason: HelpReason.MyBagsCannotFitInTheLocker,
    });
  }

  const title = isPickup
    ? t("cmp.lockerOpenDoorButton.pickUpTitle")
    : t("cmp.lockerOpenDoorButton.dropOffTitle");
  const ticked: PanelStepProps = {
    title,
    actionCTA: t("cmp.lockerOpenDoorButton.continue"),
    actionCTADisabled: !isTicked,
    onActionClick: goOn,
  };
  const hadIssues = t("cmp.lockerOpenDoorButton.qrCodeStep.issues");
  const pickUpHelp = help(hadIssues, HelpReason.CantPickUpLocker);
  const issues = [
    {
      id: "bagsDontFit",
      text: t("cmp.lockerOpenDoorButton.issuesStep.bagsDontFit"),
      onPress: findRoom,
    },
    hasSupport() && {
      id: "other",
      text: t("cmp.lockerOpenDoorButton.issuesStep.other"),
      onPress: ask(HelpReason.NeedHelpWithLockerDropOff),
    },
  ].filter(notFalsy);

  const isComplete = !door || isLastDoor(reservation, door, isPickup);
  const steps = [
    <PanelStep key="noOverloadingStep" {...ticked}>
      <NoOverloadingStep {...tick} />
    </PanelStep>,
    <PanelStep key="timeoutStep" {...ticked}>
      <TimeoutStep dopuTimeout={dopuTimeout} isPickup={isPickup} {...tick} />
    </PanelStep>,
    <PanelStep key="confirmationStep" {...ticked}>
      <ConfirmationStep {...tick} />
    </PanelStep>,
    <PanelStep
      key="timerStep"
      title={title}
      actionCTA={t("cmp.LockerConfirmationScreenModal.timerStep.startTimer")}
      onActionClick={goOn}
    >
      <TimerStep dopuTimeout={dopuTimeout} isPickup={isPickup} />
    </PanelStep>,
    <PanelStep
      key="qrCodeStep"
      title={title}
      style={tw`${MAIN_FIRST}`}
      {...(code
        ? {
            actionCTA: isPickup
              ? t("cmp.lockerOpenDoorButton.qrCodeStep.pickUp")
              : t("cmp.lockerOpenDoorButton.qrCodeStep.dropOff"),
            actionCTALoading: asking === "confirm",
            onActionClick: isPickup ? visit.confirmPickup : visit.confirmDropOff,
          }
        : {
            actionCTA: t("cmp.lockerDoors.tryAgain"),
            actionCTALoading: loading.isLoading,
            onActionClick: loading.retry,
          })}
      {...(isPickup
        ? pickUpHelp
        : {
            secondaryActionCTA: hadIssues,
            secondaryActionProps: {
              onPress: () => {
                track(InteractionEvents.DropOffIssuesPressed);
                send({ type: "issues" });
              },
            },
          })}
    >
      <QrCodeStep
        {...{ dopuTimeout, isPickup, code }}
        startedAt={flow.startedAt}
        isUnconfirmed={flow.isUnconfirmed}
        isLoading={loading.isLoading}
      />
    </PanelStep>,
    <PanelStep
      key="bagsDontFitStep"
      title={title}
      style={tw`${MAIN_FIRST}`}
      actionCTA={offer.largest && t("cmp.lockerOpenDoorButton.bagsDontFitStep.rebook")}
      actionCTALoading={asking === "rebook"}
      onActionClick={() => offer.largest && void visit.rebookLarger(offer.largest.size)}
      {...help(
        t("cmp.lockerOpenDoorButton.bagsDontFitStep.contactSupport"),
        HelpReason.MyBagsCannotFitInTheLocker,
      )}
    >
      <BagsDontFitStep largest={offer.largest} />
    </PanelStep>,
    <PanelStep
      key="rebookLargerSizeConfirmationStep"
      title={title}
      actionCTA={t("cmp.lockerOpenDoorButton.rebookLargerSizeConfirmationStep.close")}
      onActionClick={onDone}
    >
      <RebookLockerStep reservation={reservation} />
    </PanelStep>,
    <PanelStep key="issuesStep">
      <IssuesStep issues={issues} />
    </PanelStep>,
    <PanelStep
      key="pendingStep"
      title={title}
      style={tw`${MAIN_FIRST}`}
      actionCTA={t("cmp.lockerOpenDoorButton.pendingStep.confirmed")}
      actionCTALoading={asking === "confirm"}
      onActionClick={visit.confirmDropOff}
      secondaryActionCTA={t("cmp.lockerOpenDoorButton.pendingStep.issues")}
      secondaryActionProps={{ onPress: () => send({ type: "issues" }) }}
    >
      <PendingStep isUnconfirmed={flow.isUnconfirmed} />
    </PanelStep>,
    <PanelStep
      key="successStep"
      title={
        !isComplete
          ? title
          : isPickup
            ? t("cmp.lockerOpenDoorButton.successStep.bookingComplete")
            : t("cmp.lockerOpenDoorButton.successStep.freeToExplore")
      }
      actionCTA={
        !isComplete
          ? t("cmp.LockerQRCodeModal.yourLockers")
          : isPickup
            ? t("cmp.lockerOpenDoorButton.successStep.close")
            : t("cmp.lockerOpenDoorButton.successStep.back")
      }
      onActionClick={isComplete ? onDone : onClose}
      // The customer may have left something behind the door, so help is still offered.
      {...(isPickup && { ...pickUpHelp, style: tw`${MAIN_FIRST}` })}
    >
      <SuccessStep isPickup={isPickup} reservation={reservation} />
    </PanelStep>,
    <PanelStep
      key="failedStep"
      actionCTA={t("cmp.lockerOpenDoorButton.continue")}
      actionCTALoading={isCreatingConversation}
      onActionClick={hasSupport() ? ask(HelpReason.LockerAutomaticCancellation) : onDone}
      // Only if the door had failed before the panel was opened. If it fails now, this button would
      // appear under a finger that is about to press something else.
      {...(opening.visit?.step === LockerStep.Failed && {
        style: tw`${MAIN_FIRST}`,
        secondaryActionCTA: t("cmp.lockerOpenDoorButton.qrCodeStep.pickUp"),
        secondaryActionProps: { onPress: forgetDoor },
      })}
    >
      <FailedStep reservation={reservation} />
    </PanelStep>,
  ];

  return (
    <Panel
      name="DopuPanel"
      size="medium"
      visible={visible}
      onDismiss={onClose}
      onBack={() => send({ type: "back" })}
      step={step}
      steps={steps.map((each) => ({
        ...each,
        props: { ...each.props, hideBackButton: !canGoBack(flow) },
      }))}
      headerAddons={<ToastPlace />}
      eventProperties={{ ...getEventProperties(reservation), isPickup }}
    />
  );
}

/** The largest free door that is larger than the customer's own. It costs nothing more. */
function useLargerSize(
  reservation: Reservation,
  own: Parameters<typeof getLargerSize>[1],
  isWanted: boolean,
) {
  const store = useMemo(() => {
    if (!isWanted || !reservation.store) return undefined;
    const checkIn = getReservationDate(reservation, "checkInDate");
    const checkOut = getReservationDate(reservation, "checkOutDate");
    return parseStorageSpot({ store: reservation.store, context: { checkIn, checkOut } });
  }, [reservation, isWanted]);
  const { availableLockerSizes, isReady, hasFailed } = useLockerSizes(store);
  return { largest: getLargerSize(availableLockerSizes, own), isKnown: isReady || hasFailed };
}

/**
 * Loads the booking again if its code is missing: it may have been loaded before the codes were
 * there.
 */
function useMissingCode(isMissing: boolean) {
  const readBooking = useBookingRead();
  const [tries, setTries] = useState({ begun: 0, ended: -1 });
  const { begun } = tries;
  useEffect(() => {
    if (!isMissing) return;
    void readBooking().then(() => setTries((latest) => ({ ...latest, ended: begun })));
  }, [isMissing, readBooking, begun]);
  return {
    isLoading: tries.ended < begun,
    retry: () => setTries((latest) => ({ ...latest, begun: begun + 1 })),
  };
}

const AWAKE_TAG = "locker-code";

/** Keeps the screen on while the customer needs both hands at the door. */
function useScreenAwake(isAwake: boolean) {
  useEffect(() => {
    if (!isAwake) return;
    // Some browsers refuse this. The code can be used all the same.
    activateKeepAwakeAsync(AWAKE_TAG).catch(() => {});
    return () => void deactivateKeepAwake(AWAKE_TAG).catch(() => {});
  }, [isAwake]);
}
