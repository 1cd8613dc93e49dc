import { getOpeningInfo, isOpenNow } from "@tarvik/opening-hours/openingInfo";
import { isOpenAtTime } from "@tarvik/opening-hours/openingHours";
import {
  parseOpeningHours,
  parseOpeningHoursExceptions,
} from "@tarvik/opening-hours/parseOpeningHours";
import { composeDateTime, DateTime } from "@tarvik/utils/dateTime";
import { createWorld } from "../sandbox/world";
const checkIn = composeDateTime(DateTime.now().plus({ days: 1 }), 10.5);
const checkOut = checkIn.plus({ days: 1, hours: 5 });
const t = (n: string, f: () => void) => {
  const a = performance.now();
  f();
  console.log(n, (performance.now() - a).toFixed(1));
};
for (const seed of [1, 2, 3, 4]) {
  const stores = createWorld({ seed, storeCount: 500 }).stores.slice(0, 500);
  t("parse", () => {
    for (const s of stores) {
      parseOpeningHours(s.openingHours);
      parseOpeningHoursExceptions(s.openingHourExceptions);
    }
  });
  t("now", () => {
    for (const s of stores) isOpenNow(s);
  });
  t("in", () => {
    for (const s of stores)
      isOpenAtTime(
        checkIn,
        parseOpeningHours(s.openingHours),
        parseOpeningHoursExceptions(s.openingHourExceptions),
      );
  });
  t("out", () => {
    for (const s of stores)
      isOpenAtTime(
        checkOut,
        parseOpeningHours(s.openingHours),
        parseOpeningHoursExceptions(s.openingHourExceptions),
      );
  });
  t("info", () => {
    for (const s of stores) getOpeningInfo(s, checkIn, checkOut, true);
  });
}
