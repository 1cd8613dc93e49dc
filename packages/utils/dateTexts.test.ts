import {
  checkInToString,
  checkOutToString,
  getCheckInAndOutDatesText,
  getDateTimePickerStrings,
  getTimeUntilDateText,
  isStoreToday,
} from "./dateTexts";
import { DateTime } from "./dateTime";

const plain = (text: string) => text.replace(/\s/gu, " ");

// A Monday.
beforeEach(() => jest.useFakeTimers({ now: new Date("2027-03-01T10:00") }));
afterEach(() => jest.useRealTimers());

test.each([
  [-1, null],
  [0, "In less than 10 minutes"],
  [9, "In less than 10 minutes"],
  [29, "In 29 minutes"],
  [30, "In 1 hour"],
  [89, "In 1 hour"],
  [90, "In 2 hours"],
  [24 * 60, "In 24 hours"],
  [24 * 60 + 1, "In more than a day"],
])("%d minutes ahead", (minutes, text) => {
  const now = DateTime.now();
  expect(getTimeUntilDateText(now.plus({ minutes }), now)).toBe(text);
});

test.each([
  ["01T14:30", "01T18:00", "Today, 2:30 PM", "Same day, 6:00 PM", "Today, 2:30 PM", "6:00 PM"],
  [
    ...["02T14:30", "02T18:00", "Tue, Mar 2, 2:30 PM", "Same day, 6:00 PM"],
    ...["Mar 2, 2:30 PM", "6:00 PM"],
  ],
  [
    ...["01T14:30", "03T09:00", "Today, 2:30 PM", "Wed, Mar 3, 9:00 AM"],
    ...["Today, 2:30 PM", "Mar 3, 9:00 AM"],
  ],
  ["no date", "no date", "–", "–", "–", "–"],
])("a stay from %s to %s", (from, to, checkInLine, checkOutLine, checkInText, checkOutText) => {
  const checkIn = DateTime.fromISO(`2027-03-${from}`);
  const checkOut = DateTime.fromISO(`2027-03-${to}`);
  const texts = getCheckInAndOutDatesText(checkIn, checkOut);

  expect(
    [
      checkInToString(checkIn),
      checkOutToString(checkIn, checkOut),
      texts.checkInText,
      texts.checkOutText,
    ].map(plain),
  ).toEqual([checkInLine, checkOutLine, checkInText, checkOutText]);
});

test("a date is today when it is today at the store", () => {
  // In one of these time zones it is already tomorrow, in the other one still yesterday.
  jest.setSystemTime(new Date("2027-03-01T10:30Z"));
  const isToday = (text: string, zone: string) => isStoreToday(DateTime.fromISO(text, { zone }));
  expect(isToday("2027-03-02T08:00", "Pacific/Kiritimati")).toBe(true);
  expect(isToday("2027-03-01T23:00", "Pacific/Kiritimati")).toBe(false);

  const clock = DateTime.now().setZone("Pacific/Pago_Pago");
  const stay = [
    DateTime.fromISO("2027-02-28T23:30"),
    DateTime.fromISO("2027-03-01T09:00"),
  ] as const;
  const texts = getCheckInAndOutDatesText(...stay, clock);
  expect(plain(texts.checkInText)).toBe("Today, 11:30 PM");
  expect(plain(texts.checkOutText)).toBe("Mar 1, 9:00 AM");
});

test("with a fixed check-in, the picker speaks of the pick-up alone", () => {
  expect(getDateTimePickerStrings(true)).toMatchObject({
    startLabel: "Pick-up",
    startTimeLabel: "Select pick-up time",
    endLabel: "",
    submitButton: "Save",
  });
});
