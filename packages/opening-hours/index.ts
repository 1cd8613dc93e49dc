export {
  getDaysOpeningHours,
  getFirstOpeningHourAfter,
  getOpenHalfHours,
  getOpeningHourExceptionsOn,
  getOpeningHoursOn,
  getWeekdayByDate,
  is24Hour,
  isClosed,
  isOpenAllDay,
  isOpenAtTime,
  isOpenOn,
  isWithinHours,
  relevantOpeningHourWindow,
  willOpenLater,
} from "./openingHours";
export {
  getOpeningInfo,
  getOpeningStatus,
  getStatusExtra,
  willStoreOpenLater,
} from "./openingInfo";
export type { OpeningInfo, OpeningInfoDay } from "./openingInfo";
export { DisplayStatus, displayStatusToOpeningStatus, OpeningStatus } from "./openingStatus";
export { parseOpeningHours, parseOpeningHoursExceptions } from "./parseOpeningHours";
export { removeClosedForTheDayOpeningHourExceptions } from "./removeClosedForTheDay";
export { storeNow } from "./storeNow";
export type * from "./types";
export { isOpenNow } from "./isOpenNow";
