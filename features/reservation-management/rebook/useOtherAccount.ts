import type { Reservation } from "@/features/booking";
import { useUser } from "@/features/customer";

/**
 * Credits go to the account with the booking's email. Returns that email if another account, or
 * none, is signed in here.
 */
export function useOtherAccount({ userId, user: owner, confirmationEmailSentTo }: Reservation) {
  const { id, email: own } = useUser().user;
  if (userId && userId === id) return undefined;
  const email = owner?.email ?? confirmationEmailSentTo ?? undefined;
  return email?.toLowerCase() === own.toLowerCase() ? undefined : email;
}
