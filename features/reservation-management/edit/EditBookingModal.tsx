import { useLayoutEffect, useMemo, useRef, useState } from "react";
import { useWindowDimensions } from "react-native";

import { howToEdit, parseStorageSpot, type Reservation } from "@/features/booking";
import { ChangeBookingModal } from "@/features/reservation";
import { useIsHere } from "@tarvik/navigation/useIsHere";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { ResponsiveSlideIn } from "@tarvik/rn-components/ResponsiveSlideIn";
import { ToastPlace, ToastsInFront } from "@tarvik/rn-components/ToastsInFront";
import { useToast } from "@tarvik/rn-components/useToast";
import { tw } from "@tarvik/theme/tw";
import { useNow } from "@tarvik/utils/useNow";

import { ConfirmButton } from "./ConfirmButton";
import { Content } from "./Content";
import {
  type EditedStay,
  getBookedDates,
  getBookedProducts,
  getEditedStay,
  isEditDone,
  noWishes,
  type Wishes,
} from "./editRules";
import { NoWayToPay, useIsUnpayable } from "./NoWayToPay";
import { useEditBooking } from "./useEditBooking";
import { NO_WAY_TO_PAY, useEditText } from "./useEditText";
import { useReconciledPrice } from "./useReconciledPrice";

interface Props {
  visible: boolean;
  reservation: Reservation;
  onDismiss: () => void;
  /** Support takes bags off a booking. */
  onPressReduceBags: () => void;
}

/** Changes the dates and bags of a booking, at a price that is shown first. */
export function EditBookingModal(props: Props) {
  const { t } = useTranslation();
  const page = useToast();
  const tellDone = () =>
    page.success(t("screens.bookingDetails.modals.editBooking.editedSuccessfully"));
  return (
    <ToastsInFront>
      <EditSheet {...props} onEdited={tellDone} />
    </ToastsInFront>
  );
}

interface SheetProps extends Props {
  /** The sheet is closing: what is said in it now would go along. */
  onEdited: () => void;
}

function EditSheet({
  visible,
  reservation: latest,
  onDismiss,
  onEdited,
  onPressReduceBags,
}: SheetProps) {
  const { t } = useTranslation();
  const toast = useToast();
  const { height } = useWindowDimensions();
  const [wishes, setWishes] = useState<Wishes>(noWishes);
  const [wasVisible, setWasVisible] = useState(visible);
  const now = useNow();
  const [openedAt, setOpenedAt] = useState(now);
  if (visible !== wasVisible) {
    setWasVisible(visible);
    if (visible) {
      setWishes(noWishes);
      setOpenedAt(now);
    }
  }
  // The event of the change can come before its reply, and would add the new bags once more.
  const [sent, setSent] = useState<Reservation>();
  const reservation = sent ?? latest;

  const stay = getEditedStay(reservation, wishes);
  const { store: record } = reservation;
  const { checkIn, checkOut } = stay.dates;
  const [from, to] = [checkIn.toMillis(), checkOut.toMillis()];
  const store = useMemo(
    () =>
      record ? parseStorageSpot({ store: record, context: { checkIn, checkOut } }) : undefined,
    // Equal moments are new objects at each drawing.
    // eslint-disable-next-line react-hooks/exhaustive-deps
    [record, from, to],
  );
  const hasPassed = to <= now;
  // Overnight, say. Of a pick-up that had passed before, only the back end can tell: the device's
  // clock may be hours ahead.
  const passedMeanwhile = hasPassed && openedAt < to;
  const price = useReconciledPrice(reservation, stay, visible && !passedMeanwhile);
  const isOver = passedMeanwhile || (hasPassed && price.refusal !== undefined);
  const isUnpayable = useIsUnpayable(reservation, price.quote);
  const getRefusalText = useEditText(store, stay.dates);
  const showRefund = useShowRefund(reservation.id);
  const startAnew = () => setWishes(noWishes);
  const { edit, isSending } = useEditBooking({
    reservation,
    getRefusalText,
    onOvertaken: startAnew,
    onDone: (hasMoneyBack) => {
      startAnew();
      onDismiss();
      if (hasMoneyBack && showRefund()) return;
      onEdited();
    },
  });

  const unanswered = useRef<EditedStay>(undefined);
  const confirm = async () => {
    setSent(reservation);
    const outcome = await edit(stay, price);
    unanswered.current = outcome === "unknown" ? stay : undefined;
    setSent(undefined);
  };
  useOtherBooking(latest, sent !== undefined, () => {
    if (!visible || wishes === noWishes) return;
    startAnew();
    if (unanswered.current && isEditDone(latest, unanswered.current)) {
      onDismiss();
      onEdited();
    } else toast.error(t("cmp.editBookingModal.components.content.changedMeanwhile"));
  });

  const way = howToEdit(reservation);
  if (way === "counter") return <ChangeBookingModal visible={visible} onDismiss={onDismiss} />;
  if (!store) return null;
  return (
    <ResponsiveSlideIn
      name="EditBookingModal"
      title={t("screens.bookingDetails.modals.editBooking.title")}
      visible={visible && way !== "none" && way !== "support"}
      onDismiss={() => {
        if (!isSending) onDismiss();
      }}
      style={[{ height: (height * 5) / 6 }, tw`lg:max-w-[400px]`]}
      contentStyle={tw`flex-1 p-0`}
      content={
        <>
          <Content
            {...{ reservation, store, stay, isOver, price, isUnpayable }}
            {...{ getRefusalText, onPressReduceBags }}
            setDates={(dates) => setWishes({ ...wishes, dates })}
            setExtraProducts={(extraProducts) => setWishes({ ...wishes, extraProducts })}
          />
          <ToastPlace />
        </>
      }
      actions={
        isUnpayable ? (
          <NoWayToPay reservationId={reservation.id} text={getRefusalText(NO_WAY_TO_PAY)} />
        ) : (
          <ConfirmButton
            {...{ reservation, stay, price, isSending }}
            onPress={() => void confirm()}
          />
        )
      }
    />
  );
}

/**
 * Tells when the booking has become another one, by a lost change that arrived after all or by
 * somebody else: what was wished for it would come on top, and be paid again.
 */
function useOtherBooking(reservation: Reservation, isSending: boolean, onOther: () => void) {
  const { checkIn, checkOut } = getBookedDates(reservation);
  const booked = JSON.stringify([+checkIn, +checkOut, getBookedProducts(reservation)]);
  const known = useRef(booked);
  // Before anybody could press.
  useLayoutEffect(() => {
    if (isSending || known.current === booked) return;
    known.current = booked;
    onOther();
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [booked, isSending]);
}

/** Leads to the page about the refund, unless the customer has left this screen meanwhile. */
function useShowRefund(reservationId: string) {
  const navigation = useMainNavigation();
  const { params } = useRouteParams<{ reservationNonce?: string }>();
  const isHere = useIsHere();
  return () => {
    if (!isHere()) return false;
    const { reservationNonce } = params;
    navigation.replace({
      pathname: AppRoute.Confirmation_BookingRefund,
      params: { reservationId, reservationNonce },
    });
    return true;
  };
}
