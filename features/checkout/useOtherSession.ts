import { isSameEmail, useUser } from "@/features/customer";
import { useAuth } from "@tarvik/auth/useAuth";

import type { GuestEmail } from "./useGuestEmail";

/**
 * All tabs of a browser share one session. If somebody signs in in another tab while a guest types
 * here, ask whose booking this is. Otherwise it would go to the account, with its mail.
 */
export function useOtherSession(guest: GuestEmail) {
  const { authenticated, logout } = useAuth();
  const { user } = useUser();
  const isOther = authenticated && guest.email !== "" && !isSameEmail(guest.email, user.email);
  // The question names the account, so it has to wait for the profile.
  const account = user.email || user.phone;
  return {
    isOther,
    question: isOther && account ? { typed: guest.email, account } : undefined,
    bookAsGuest: () => void logout(),
    bookWithAccount: () => guest.change(""),
  };
}

export type OtherSession = ReturnType<typeof useOtherSession>;
