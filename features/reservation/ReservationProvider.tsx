import {
  createContext,
  type ReactNode,
  useContext,
  useEffect,
  useEffectEvent,
  useMemo,
} from "react";
import { AppState } from "react-native";

import { useGetReservationQuery } from "@/api/hooks";
import { holdReservationNonce } from "@/api/nonces/nonceStore";
import { useReservationNonces } from "@/api/nonces/useReservationNonces";
import {
  getStay,
  isUndecided,
  markBookingSeen,
  type Reservation,
  useKeptBookings,
  whereAreBags,
} from "@/features/booking";
import { Datadog } from "@tarvik/datadog/datadog";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { useScreenFocusEffect } from "@tarvik/navigation/useScreenFocus";
import { usePusher } from "@tarvik/pusher/PusherProvider";
import { getQueryErrorMessage } from "@tarvik/utils/getQueryErrorMessage";
import { usePreviousValue } from "@tarvik/utils/usePreviousValue";

/** A booking that is still to be decided is asked for, whatever realtime events say. */
const PROCESSING_PAUSE_MS = 5000;
/** Somebody may stand at the counter with it. */
const PAUSE_WITHOUT_EVENTS_MS = 30_000;
const GLANCE_MS = 1000;

interface ReservationContextValue {
  reservation: Reservation | undefined;
  /** What was provided at the render before. */
  previousReservation: Reservation | undefined;
  error: Error | null;
  isLoading: boolean;
  /** The back end knows no such booking. */
  isMissing: boolean;
  /** From when it is, in milliseconds, as long as only the device tells it. */
  keptAt: number | undefined;
  refetch: () => Promise<unknown>;
}

const ReservationContext = createContext<ReservationContextValue | null>(null);
ReservationContext.displayName = "Reservation";

interface Props {
  reservationId: string;
  children?: ReactNode;
}

/** One reservation for all parts of a screen, read again whenever it may have changed. */
export function ReservationProvider({ reservationId, children }: Props) {
  const linkNonce = useLinkNonce(reservationId);
  // The first read has to carry it already.
  if (linkNonce) holdReservationNonce(reservationId, linkNonce);

  const query = useGetReservationQuery(
    { id: reservationId },
    {
      select: (data) => data.reservation ?? undefined,
      // At a counter in a cellar the booking must still be there.
      gcTime: Infinity,
      refetchInterval: ({ state }) =>
        state.data?.reservation != null &&
        isUndecided(state.data.reservation.status) &&
        PROCESSING_PAUSE_MS,
    },
  );
  const { data: answered, error, isLoading, refetch } = query;
  const isMissing = error
    ? getQueryErrorMessage(error) === "reservation_not_found"
    : query.isSuccess && !answered;

  const ofEarlierRun = useKeptBookings().find((each) => each.reservation.id === reservationId);
  // What the back end answers always wins, also that there is no such booking.
  const kept = answered || isMissing ? undefined : ofEarlierRun;
  const reservation = answered ?? kept?.reservation;
  const keptAt = kept?.at;

  const isLive =
    reservation &&
    ((reservation.status === "CONFIRMED" && !reservation.checkedOutAt) ||
      whereAreBags(reservation) === "inside");
  useUpdates(reservationId, refetch, Boolean(isLive));
  useReportedFailure(reservationId, error);
  useSeenMark(answered);

  const { setNonce, updateNonceData, getNonce } = useReservationNonces();
  useEffect(() => {
    if (!answered) return;
    if (linkNonce) setNonce(answered, linkNonce);
    // The stay may have been made longer on another device.
    updateNonceData(answered.id, answered, getStay(answered));
  }, [answered, linkNonce, setNonce, updateNonceData]);
  useCleanAddress(Boolean(linkNonce && getNonce(reservationId)));

  const previousReservation = usePreviousValue(reservation);
  const value = useMemo(
    () => ({ reservation, previousReservation, error, isLoading, isMissing, keptAt, refetch }),
    [reservation, previousReservation, error, isLoading, isMissing, keptAt, refetch],
  );
  return <ReservationContext value={value}>{children}</ReservationContext>;
}

export function useReservation() {
  const value = useMaybeReservation();
  if (!value) throw new Error("No ReservationProvider found when calling useReservation.");
  return value;
}

/** For parts that also stand on screens without a reservation. */
export const useMaybeReservation = () => useContext(ReservationContext);

/** The nonce that a link to this very reservation carried. */
function useLinkNonce(reservationId: string) {
  const { params } = useRouteParams<{ reservationId?: string; reservationNonce?: string }>();
  return params.reservationId === reservationId ? params.reservationNonce : undefined;
}

/** Whoever is sent the page's address must not get the rights that the link gave. */
function useCleanAddress(isNonceStored: boolean) {
  const navigation = useMainNavigation();
  useScreenFocusEffect(() => {
    if (isNonceStored) navigation.setParams({ reservationNonce: "" });
  }, [isNonceStored, navigation]);
}

/** The back end's events; while they don't arrive, a booking in use is asked for. */
function useUpdates(reservationId: string, refetch: () => Promise<unknown>, isLive: boolean) {
  const { subscribe, unsubscribe, isJoined } = usePusher();
  const channel = `luggage_storage.reservation-${reservationId}`;

  useEffect(() => {
    const events = [
      "luggage_storage.reservation.updated",
      // Comes after each gap in the connection, and events that fell into one are never sent again.
      "pusher:subscription_succeeded",
    ];
    for (const event of events) subscribe(channel, event, refetch);
    return () => events.forEach((event) => unsubscribe(channel, event, refetch));
  }, [subscribe, unsubscribe, refetch, channel]);

  useScreenFocusEffect(() => {
    if (!isLive) return;
    const timer = setInterval(() => {
      if (!isJoined(channel) && AppState.currentState === "active") void refetch();
    }, PAUSE_WITHOUT_EVENTS_MS);
    return () => clearInterval(timer);
  }, [isLive, isJoined, refetch, channel]);
}

function useReportedFailure(reservationId: string, error: Error | null) {
  useEffect(() => {
    if (!error) return;
    // Not the error itself: what hangs on it may hold nonces, tokens, addresses.
    Datadog.addAction("Error while fetching reservation", {
      reservationObj: { reservationId },
      error: {
        message: error.message,
        code: getQueryErrorMessage(error),
        operation: "GetReservation",
      },
    });
  }, [error, reservationId]);
}

/** Once its customer has seen how a booking ended, no new one can be a repeated press. */
function useSeenMark(reservation: Reservation | undefined) {
  const endedId = isUndecided(reservation?.status) ? undefined : reservation?.id;
  const mark = useEffectEvent(() => {
    if (reservation) void markBookingSeen(reservation);
  });
  useEffect(() => {
    if (!endedId) return;
    // Nobody has seen what flashes by before a reload, or lies in a tab behind the others.
    let timer: ReturnType<typeof setTimeout>;
    const markSoon = () => {
      clearTimeout(timer);
      timer = setTimeout(() => {
        if (AppState.currentState !== "background") mark();
      }, GLANCE_MS);
    };
    markSoon();
    const subscription = AppState.addEventListener("change", markSoon);
    return () => {
      clearTimeout(timer);
      subscription.remove();
    };
  }, [endedId]);
}
