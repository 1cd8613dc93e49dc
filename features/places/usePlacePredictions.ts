import { useEffect, useEffectEvent, useState } from "react";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { announce } from "@tarvik/rn-components/announce";

import { getPlaceSearch } from "./placeSearch";
import type { PlacePrediction } from "./types";

const TYPING_PAUSE = 300;

const noPlaces: PlacePrediction[] = [];

interface Answer {
  text: string;
  /** Undefined if the request failed. */
  places?: PlacePrediction[];
}

/** The places that the typed text may mean. They never belong to an earlier text. */
export function usePlacePredictions(typed: string, limit: number) {
  const text = typed.trim();
  const { t } = useTranslation("rn-app");
  const [answer, setAnswer] = useState<Answer>();

  /**
   * Announces the places to screen readers, whose users wouldn't notice the list below the field.
   */
  const showAnswer = useEffectEvent((next: Answer) => {
    setAnswer(next);
    const count = next.places?.length;
    if (count) announce(t("cmp.placeAutocomplete.found", { count }));
  });

  useEffect(() => {
    if (!text) return;
    let isCurrent = true;
    const pause = setTimeout(async () => {
      const places = await getPlaceSearch()
        .getPlacesPrediction(text)
        .catch(() => undefined);
      if (isCurrent) showAnswer({ text, places: places?.slice(0, limit) });
    }, TYPING_PAUSE);
    return () => {
      isCurrent = false;
      clearTimeout(pause);
    };
  }, [text, limit]);

  const current = text && answer?.text === text ? answer : undefined;
  return {
    predictions: current?.places ?? noPlaces,
    isLoading: Boolean(text) && !current,
    hasFailed: Boolean(current && !current.places),
    isUnknown: current?.places?.length === 0,
  };
}
