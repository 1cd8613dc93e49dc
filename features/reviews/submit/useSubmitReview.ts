import { useQueryClient } from "@tanstack/react-query";
import { useEffect, useRef, useState } from "react";

import type { ReservationWithReviewQuery } from "@/api/generated/types";
import { useCompleteReviewMutation, useReservationWithReviewQuery } from "@/api/hooks";
import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { ConfigValue } from "@tarvik/config/keys";
import { Datadog } from "@tarvik/datadog/datadog";
import { useConfigValue } from "@tarvik/flags/useConfigValue";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { openExternalURL } from "@tarvik/rn-app/openLink";
import { nop } from "@tarvik/utils/nop";
import { withTimeout } from "@tarvik/utils/withTimeout";

import { toStars } from "../review";
import { getReviewDestination } from "../reviewDestination";
import { getExternalReviews, getReviewCountry, useHasExternalGmb } from "../useExternalReview";

/** Nobody looks at a loader for longer; the app then goes on with what it knows. */
const PATIENCE_MS = 1500;
const SAVE_PATIENCE_MS = 1000;

/** Decides once where the review goes on, and leaves this route for the search in any case. */
export function useSubmitReview() {
  const { params } = useRouteParams();
  const navigation = useMainNavigation();
  const reservationId = params.reservationId ? String(params.reservationId) : "";
  const query = useReservationWithReviewQuery(
    { id: reservationId },
    { enabled: reservationId !== "" },
  );
  const reservation = query.data?.reservation;
  const complete = useGoodRating(reservationId);

  const [routing, isRoutingLoaded] = useConfigValue({
    setting: ConfigValue.SubmitReviewDestinationRouting,
    defaultValue: "in_app",
  });
  const [emailDestination, isEmailLoaded] = useConfigValue({
    setting: ConfigValue.SubmitEmailReviewDestination,
    defaultValue: "in_app",
  });
  const [usedExternalGmb] = useHasExternalGmb(reservation?.store?.id);

  const isKnown = !query.isLoading && isRoutingLoaded && isEmailLoaded;
  const isLate = useIsLate();
  const isDecided = useRef(false);

  useEffect(() => {
    if (isDecided.current || !(isKnown || isLate)) return;
    isDecided.current = true;

    async function decide() {
      const stars = toStars(params.rating);
      // Outside pages only when all that speaks for them is known.
      const store = isKnown ? reservation?.store : undefined;
      const { destination, url, gmbSource } = getReviewDestination(
        stars,
        store,
        {
          routing,
          emailDestination,
          useExternalGmb: usedExternalGmb,
          trustpilotLanguage: getReviewCountry(),
        },
        getExternalReviews(),
      );
      if (stars && stars >= 4) await complete(reservation, stars);
      Analytics.track(InteractionEvents.RedirectedOnReviewRouting, {
        rating: params.rating,
        source: params.source,
        destination,
        ...(gmbSource && { gmbSource, usedExternalGmb }),
      });
      if (url) {
        navigation.returnTo(AppRoute.Search);
        // A browser would block another window that no press has asked for.
        openExternalURL(url, process.env.EXPO_OS === "web" ? "_self" : undefined).catch(nop);
      } else {
        navigation.returnTo(AppRoute.Search, { ...params, rating: stars });
      }
    }
    void decide();
  });
}

function useIsLate() {
  const [isLate, setIsLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsLate(true), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, []);
  return isLate;
}

type Reviewed = ReservationWithReviewQuery["reservation"];

/** Saves a good rating that nothing was saved before, and tells the sheet that comes next. */
function useGoodRating(reservationId: string) {
  const { mutateAsync } = useCompleteReviewMutation();
  const client = useQueryClient();
  return async (reservation: Reviewed, rating: number) => {
    const review = reservation?.review;
    if (!reservation || !review?.id || review.completedAt) return;
    const input = { id: review.id, rating, feedback: review.feedback };
    const asyncFn = async () => {
      await mutateAsync({ input });
      const saved = { ...review, rating, completedAt: new Date().toISOString() };
      client.setQueryData<ReservationWithReviewQuery>(
        useReservationWithReviewQuery.getKey({ id: reservationId }),
        { reservation: { ...reservation, review: saved } },
      );
      client.invalidateQueries({ queryKey: ["Reviews"] }).catch(nop);
    };
    // Whatever went wrong, the sheet saves it again.
    const report = (error: Error) => Datadog.addError(error);
    await withTimeout({ asyncFn, ms: SAVE_PATIENCE_MS, label: "completeReview" })().catch(report);
  };
}
