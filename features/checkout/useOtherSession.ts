import { isSameEmail, useUser } from "@/features/booking";
import { useAuth } from "@tarvik/auth/useAuth";

import type { GuestEmail } from "./useGuestEmail";

/**
 * A browser's tabs share one session: somebody may sign in elsewhere while a guest types here. Whose
 * booking it is only they can tell; otherwise it would go, with its mail, to whoever was faster.
 */
export function useOtherSession(guest: GuestEmail) {
  const { authenticated, logout } = useAuth();
  const { user } = useUser();
  const isOther = authenticated && guest.email !== "" && !isSameEmail(guest.email, user.email);
  // Until the profile has loaded, nobody can be asked about it.
  const account = user.email || user.phone;
  return {
    isOther,
    question: isOther && account ? { typed: guest.email, account } : undefined,
    bookAsGuest: () => void logout(),
    bookWithAccount: () => guest.change(""),
  };
}

export type OtherSession = ReturnType<typeof useOtherSession>;
