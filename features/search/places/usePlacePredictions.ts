import { useEffect, useState } from "react";

import { getPlaceSearch } from "./placeSearch";
import type { PlacePrediction } from "./types";

const TYPING_PAUSE = 300;

const noPlaces: PlacePrediction[] = [];

interface Answer {
  text: string;
  /** Absent when the question got lost. */
  places?: PlacePrediction[];
}

/** The places that the typed text may mean, and never those of an earlier text. */
export function usePlacePredictions(typed: string, limit: number) {
  const text = typed.trim();
  const [answer, setAnswer] = useState<Answer>();

  useEffect(() => {
    if (!text) return;
    let isCurrent = true;
    const pause = setTimeout(async () => {
      const places = await getPlaceSearch()
        .getPlacesPrediction(text)
        .catch(() => undefined);
      if (isCurrent) setAnswer({ text, places: places?.slice(0, limit) });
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
