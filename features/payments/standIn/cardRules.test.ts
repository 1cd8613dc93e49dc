import {
  cardKind,
  formatCardNumber,
  formatExpiry,
  isCardNumberValid,
  isCodeValid,
  isExpiryValid,
} from "./cardRules";

test.each([
  ["4242-4242 42424242", "visa", "4242 4242 4242 4242", true],
  ["4242424242424241", "visa", "4242 4242 4242 4241", false],
  ["378282246310005999", "american-express", "3782 822463 10005", true],
  ["2223003122003222", "mastercard", "2223 0031 2200 3222", true],
  ["6011 1111 1111 1117", "discover", "6011 1111 1111 1117", true],
  ["36227206271667", "diners-club", "3622 720627 1667", true],
  ["42 42", "visa", "4242", false],
  ["", "unknown", "", false],
])("the number %j is a %s card", (typed, brand, formatted, isValid) => {
  expect(cardKind(typed).brand).toBe(brand);
  expect(formatCardNumber(typed)).toBe(formatted);
  expect(isCardNumberValid(formatted)).toBe(isValid);
});

test.each([
  ["5", "05"],
  ["1", "1"],
  ["1/", "01"],
  ["0531", "05/31"],
  ["05/3", "05/3"],
  ["5/31", "05/31"],
  ["05/2031", "05/31"],
  ["2031-05", "05/31"],
  ["05/20", "05/20"],
])("the expiry %j becomes %j", (typed, formatted) => {
  expect(formatExpiry(typed)).toBe(formatted);
});

test("a card is good to the end of its month, and only a real month counts", () => {
  const now = new Date(2030, 4, 31);
  const dates = ["05/30", "04/30", "13/31", "00/31", "01/31", "05/3", "01/99"];
  expect(dates.filter((date) => isExpiryValid(date, now))).toEqual(["05/30", "01/31"]);
});

test("the code's length depends on the card", () => {
  expect(isCodeValid("123", "4242")).toBe(true);
  expect(isCodeValid("123", "3782")).toBe(false);
  expect(isCodeValid("1234", "3782")).toBe(true);
});
