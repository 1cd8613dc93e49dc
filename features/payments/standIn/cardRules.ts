import type { CardBrand } from "../cardBrands";

interface CardKind {
  brand: CardBrand;
  starts: RegExp;
  lengths: number[];
  /** The sizes of the groups in which the digits are printed. */
  groups: number[];
  codeLength: number;
}

const usual = { lengths: [16], groups: [4, 4, 4, 4], codeLength: 3 };

const KINDS: CardKind[] = [
  { ...usual, brand: "visa", starts: /^4/ },
  { ...usual, brand: "mastercard", starts: /^(5[1-5]|222[1-9]|22[3-9]|2[3-6]|27[01]|2720)/ },
  {
    brand: "american-express",
    starts: /^3[47]/,
    lengths: [15],
    groups: [4, 6, 5],
    codeLength: 4,
  },
  { ...usual, brand: "diners-club", starts: /^3[0689]/, lengths: [14], groups: [4, 6, 4] },
  { ...usual, brand: "jcb", starts: /^35/ },
  { ...usual, brand: "discover", starts: /^(6011|65|64[4-9])/ },
  { ...usual, brand: "unionpay", starts: /^62/, lengths: [16, 17, 18, 19], groups: [4, 4, 4, 7] },
  {
    ...usual,
    brand: "maestro",
    starts: /^(50|5[6-9]|6)/,
    lengths: [16, 17, 18, 19],
    groups: [4, 4, 4, 7],
  },
];
const OTHER: CardKind = { ...usual, brand: "unknown", starts: /^/ };

export const digitsOf = (text: string) => text.replace(/\D/g, "");

export function cardKind(number: string) {
  const digits = digitsOf(number);
  return KINDS.find(({ starts }) => starts.test(digits)) ?? OTHER;
}

/** Groups the digits as on the card, and drops digits beyond the brand's longest number. */
export function formatCardNumber(text: string) {
  const { groups, lengths } = cardKind(text);
  const digits = digitsOf(text).slice(0, Math.max(...lengths));
  const parts: string[] = [];
  let at = 0;
  for (const size of groups) {
    if (at < digits.length) parts.push(digits.slice(at, at + size));
    at += size;
  }
  return parts.join(" ");
}

/**
 * Formats an expiry date as "MM/YY", whether typed, pasted or filled in: "5", "0531", "05/2031",
 * "2031-05".
 */
export function formatExpiry(text: string) {
  const yearFirst = /^\s*(20\d\d)\D(\d{1,2})\s*$/.exec(text);
  const [, year, month] = yearFirst ?? [];
  let digits = year && month ? month.padStart(2, "0") + year : digitsOf(text);
  // No month begins with a digit from 2 to 9, and "1/" means January: put a zero in front.
  if (/^[2-9]/.test(digits) || /^\s*\d\s*\//.test(text)) digits = `0${digits}`;
  const years = digits.slice(2);
  const shortYears =
    years.length === 4 && years.startsWith("20") ? years.slice(2) : years.slice(0, 2);
  return shortYears ? `${digits.slice(0, 2)}/${shortYears}` : digits.slice(0, 2);
}

export function isCardNumberValid(number: string) {
  const digits = digitsOf(number);
  if (!cardKind(number).lengths.includes(digits.length)) return false;
  // Every second digit from the right counts double. A mistyped digit changes the sum.
  const sum = [...digits].reverse().reduce((total, digit, index) => {
    const value = Number(digit) * (index % 2 === 0 ? 1 : 2);
    return total + (value > 9 ? value - 9 : value);
  }, 0);
  return sum % 10 === 0;
}

/** A card is valid until the end of its month. */
export function isExpiryValid(expiry: string, now: Date) {
  const [month = 0, year = 0] = expiry.split("/").map(Number);
  if (!/^\d\d\/\d\d$/.test(expiry) || month < 1 || month > 12) return false;
  const months = (2000 + year) * 12 + month - 1;
  const current = now.getFullYear() * 12 + now.getMonth();
  return months >= current && months < current + 50 * 12;
}

export function isCodeValid(code: string, number: string) {
  return digitsOf(code).length === cardKind(number).codeLength;
}
