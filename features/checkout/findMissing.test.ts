import { findMissing } from "./findMissing";
import type { ChosenPayment } from "./press";

const details = { firstName: "", lastName: "", email: "" };
const newCard: ChosenPayment = { kind: "newCard" };
const reception: ChosenPayment = { kind: "reception" };
const approved: ChosenPayment = { kind: "paypal", approval: { nonce: "N", details } };

const complete = {
  isSignedIn: false,
  guest: { isValid: true, isTaken: false },
  card: { isCardValid: true, isCardHolderNameValid: true },
};
const noEmail = { guest: { isValid: false, isTaken: false } };
const taken = { guest: { isValid: true, isTaken: true } };
const noName = { card: { isCardValid: true, isCardHolderNameValid: false } };

test.each<[string, ChosenPayment, Partial<typeof complete>, string | undefined, boolean?]>([
  ["a complete form", newCard, {}, undefined],
  ["a guest's missing address", newCard, noEmail, "contact"],
  ["an address that has an account", newCard, taken, "contact"],
  ["a missing address when paying at reception", reception, noEmail, "contact"],
  ["an address that PayPal's approval brings", approved, noEmail, undefined],
  ["an address that the account has", newCard, { ...noEmail, isSignedIn: true }, undefined],
  ["a card without its holder's name", newCard, noName, "card"],
  ["an empty card field", newCard, { card: undefined }, "card", true],
  ["an empty form", newCard, { ...noEmail, card: undefined }, "contact", true],
  ["an empty card field when paying at reception", reception, { card: undefined }, undefined],
])("%s", (_, chosen, lacking, part, needsCardNumber = false) => {
  const missing = findMissing(chosen, { ...complete, ...lacking });
  expect(missing).toEqual(part && { part, needsCardNumber });
});
