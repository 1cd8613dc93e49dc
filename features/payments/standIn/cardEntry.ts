import { create } from "zustand";

import { isCardNumberValid, isCodeValid, isExpiryValid } from "./cardRules";

export interface CardEntry {
  number: string;
  expiry: string;
  code: string;
}

export const EMPTY_CARD: CardEntry = { number: "", expiry: "", code: "" };

/** The card that is typed in the field. Only this folder reads it. */
export const useCardEntry = create<CardEntry>(() => EMPTY_CARD);

export function isCardComplete({ number, expiry, code }: CardEntry) {
  return (
    isCardNumberValid(number) && isExpiryValid(expiry, new Date()) && isCodeValid(code, number)
  );
}
