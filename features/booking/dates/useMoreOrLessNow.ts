import { DateTime, toISO } from "@tarvik/utils/dateTime";
import { FIVE_MINUTES_MS, getNow, useNow } from "@tarvik/utils/useNow";

const write = (milliseconds: number) => toISO(DateTime.fromMillis(milliseconds));

/** The time, rounded down to five minutes: equal queries can then be answered from the cache. */
export const getMoreOrLessNow = () => write(getNow(FIVE_MINUTES_MS));

export const useMoreOrLessNow = (stepMs = FIVE_MINUTES_MS) => write(useNow(stepMs));
