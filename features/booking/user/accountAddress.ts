import { ReservationStatus } from "@/api/enums";
import { isOneSlip } from "@tarvik/utils/isOneSlip";

interface Account {
  email?: string | null;
  emailVerified?: boolean | null;
}

/** Nothing came of these. */
const UNMADE: readonly (string | null | undefined)[] = [
  ReservationStatus.Processing,
  ReservationStatus.Failed,
  ReservationStatus.TimedOut,
];

/** Back ends and mailboxes take no notice of capitals. */
export const isSameEmail = (a: string, b: string) =>
  a.trim().toLowerCase() === b.trim().toLowerCase();

/**
 * An account is made with the address that somebody has just typed. Until its owner has proven it, or
 * booked with it, it can be replaced by any other. With a booking in it the account is somebody's:
 * whoever books next on this device may be another person.
 */
export const canReplaceEmail = (
  { email, emailVerified }: Account,
  reservations: readonly { status?: string | null }[] | undefined,
) =>
  emailVerified === false &&
  Boolean(email) &&
  (reservations?.every(({ status }) => UNMADE.includes(status)) ?? false);

/**
 * Whether the address to which a booking's details are sent is the one that was meant when the account
 * was made. Any other is a companion's, who must not get the account.
 */
export const isMeantEmail = (typed: string, { email, emailVerified }: Account) =>
  emailVerified === false &&
  Boolean(email) &&
  !isSameEmail(typed, email!) &&
  isOneSlip(typed.trim().toLowerCase(), email!.toLowerCase());

interface CorrectionSteps {
  /** As the back end knows them by now: another tab may have booked. */
  loadReservations: () => Promise<Parameters<typeof canReplaceEmail>[1]>;
  removeCards: () => Promise<void>;
  update: (email: string) => Promise<void>;
}

/**
 * Gives an account another address. Where that may be another person's, the cards of the one before
 * don't go with it. Answers whether they are still there.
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
