import { ReservationStatus } from "@/api/enums";
import { isOneSlip } from "@tarvik/utils/isOneSlip";

interface Account {
  email?: string | null;
  emailVerified?: boolean | null;
}

/** Bookings with these statuses were never confirmed. */
const UNMADE: readonly (string | null | undefined)[] = [
  ReservationStatus.Processing,
  ReservationStatus.Failed,
  ReservationStatus.TimedOut,
];

/** Compares addresses as the back end does, without regard to capital letters. */
export const isSameEmail = (a: string, b: string) =>
  a.trim().toLowerCase() === b.trim().toLowerCase();

/**
 * Whether the account's address can still be replaced. An account is made with the address that
 * somebody has just typed. Its owner can change it until they have confirmed it or booked. After a
 * booking, the next person on this device may be somebody else, who mustn't get the account.
 */
export const canReplaceEmail = (
  { email, emailVerified }: Account,
  reservations: readonly { status?: string | null }[] | undefined,
) =>
  emailVerified === false &&
  Boolean(email) &&
  (reservations?.every(({ status }) => UNMADE.includes(status)) ?? false);

/**
 * Whether the typed address differs from the account's by one slip only, so that both mean the same
 * person. Any other address is a companion's, who mustn't get the account.
 */
export const isMeantEmail = (typed: string, { email, emailVerified }: Account) =>
  emailVerified === false &&
  Boolean(email) &&
  !isSameEmail(typed, email!) &&
  isOneSlip(typed.trim().toLowerCase(), email!.toLowerCase());

interface CorrectionSteps {
  /** Loads the bookings again, as another tab may have booked. */
  loadReservations: () => Promise<Parameters<typeof canReplaceEmail>[1]>;
  removeCards: () => Promise<void>;
  update: (email: string) => Promise<void>;
}

/**
 * Changes an account's address. If the new one may be another person's, removes the saved cards
 * first. Returns whether the cards are still there.
 */
export async function correctEmail(
  account: Account,
  typed: string,
  { loadReservations, removeCards, update }: CorrectionSteps,
): Promise<{ hasKeptCards: boolean }> {
  if (!canReplaceEmail(account, await loadReservations())) {
    throw new Error("The account has a booking by now");
  }
  const hasKeptCards = isSameEmail(typed, account.email ?? "") || isMeantEmail(typed, account);
  if (!hasKeptCards) await removeCards();
  await update(typed);
  return { hasKeptCards };
}
