import { type Reservation, useUser } from "@/features/booking";

/** Credits go to the account of the booking's address, which may not be the one in use here. */
export function useOtherAccount({ userId, user: owner, confirmationEmailSentTo }: Reservation) {
  const { id, email: own } = useUser().user;
  if (userId && userId === id) return undefined;
  const email = owner?.email ?? confirmationEmailSentTo ?? undefined;
  return email?.toLowerCase() === own.toLowerCase() ? undefined : email;
}
