export { App, tarvikAppUrls } from "./app";
export { capitalizeString } from "./capitalizeString";
export { coordinatesToDistanceInMeters } from "./coordinatesToDistanceInMeters";
export { countryCodeToEmoji } from "./countryCodeToEmoji";
export { createNonNullableContext } from "./createNonNullableContext";
export {
  composeDate,
  composeDateTime,
  DateTime,
  getHours,
  getWeekdays,
  Info,
  isBetween,
  isSameDay,
  isToday,
  isUses12hFormat,
  isValidFutureDate,
  parseDateTime,
  parseTime,
  parseToStartSunday,
  prepareMonthArray,
  roundToNextHalf,
  Settings,
  toISO,
  toShortTimeFormat,
} from "./dateTime";
export { emailExp } from "./emailExp";
export { first } from "./first";
export { getFullName } from "./getFullName";
export { getIPLocation } from "./getIPLocation";
export { getListQueryNodes } from "./getListQueryNodes";
export { getMarketingURL } from "./getMarketingURL";
export { getMobileWebOS } from "./getMobileWebOS";
export { getQueryErrorMessage, isQueryError } from "./getQueryErrorMessage";
export { getStaticMap } from "./getStaticMap";
export { getUserAttributes } from "./getUserAttributes";
export { getWalkingTimeInMinutes } from "./getWalkingTimeInMinutes";
export {
  assertRequiredFields,
  filterByRequiredFields,
  hasRequiredFields,
} from "./hasRequiredFields";
export { hex2Rgba } from "./hex2Rgba";
export { IgnorableError } from "./IgnorableError";
export { forgetTurn, inTurn, TurnError } from "./inTurn";
export { isABot } from "./isABot";
export { isCoordinates, parseCoordinates } from "./isCoordinates";
export { isEmptyObject } from "./isEmptyObject";
export { isFromAdwords } from "./isFromAdwords";
export { isHeaderText } from "./isHeaderText";
export { isInEnum } from "./isInEnum";
export { isKeyOf } from "./isKeyOf";
export { isNumber } from "./isNumber";
export { isObject } from "./isObject";
export { isSlug } from "./isSlug";
export { isString, stringOrNull } from "./isString";
export { isLatestIndex, last } from "./last";
export { mapValues } from "./mapValues";
export { onNewWindow, tellNewWindow } from "./newWindow";
export { nop, nopAsync } from "./nop";
export { notEmpty } from "./notEmpty";
export { notFalsy } from "./notFalsy";
export { openURL } from "./openURL";
export { optionalFilter } from "./optionalFilter";
export { pointInRect } from "./pointInRect";
export { Product } from "./product";
export { removeEmptyValues } from "./removeEmptyValues";
export { shuffle } from "./shuffle";
export { sleep } from "./sleep";
export { splitFullName } from "./splitFullName";
export { isInStorybook, setIsInStorybook } from "./storybook";
export { getHashOfString, hslToHsla, stringToAvatar, stringToColor } from "./stringToAvatar";
export { getDateInTimezone, setDefaultTimezone } from "./timezone";
export { titleCase } from "./titleCase";
export { toSentenceCase } from "./toSentenceCase";
export { trimText } from "./trimText";
export { useAfterInteractive } from "./useAfterInteractive";
export { useAsync } from "./useAsync";
export { useBoolean } from "./useBoolean";
export { useFormattedTimeUntilDate } from "./useFormattedTimeUntilDate";
export { FIVE_MINUTES_MS, getNow, subscribeToNow, useNow } from "./useNow";
export { useOnMountEffect } from "./useOnMountEffect";
export { useOnQueryResult } from "./useOnQueryResult";
export { usePreviousValue } from "./usePreviousValue";
export { useScrollPosition } from "./useScrollPosition";
export { useUpdateEffect } from "./useUpdateEffect";
export { withTimeout } from "./withTimeout";
