import { useState } from "react";

import { useIsUserRegisteredQuery } from "@/api/hooks";
import { emailExp } from "@tarvik/utils/emailExp";

/** The address of somebody who isn't signed in, and whether it belongs to an account already. */
export function useGuestEmail() {
  const [email, setEmail] = useState("");
  const [isChecked, setIsChecked] = useState(false);
  const [takenEmail, setTakenEmail] = useState<string>();
  const isValid = emailExp.test(email);

  // Asked as soon as the field is left: before anybody types a card in for nothing.
  const { data } = useIsUserRegisteredQuery({ email }, { enabled: isChecked && isValid });

  return {
    email,
    isValid,
    isTaken: isValid && (takenEmail === email || (isChecked && data?.isUserRegistered === true)),
    isFaulty: isChecked && !isValid,
    change(text: string) {
      setEmail(text.trim());
      setIsChecked(false);
    },
    check: () => setIsChecked(true),
    markTaken: () => setTakenEmail(email),
  };
}

export type GuestEmail = ReturnType<typeof useGuestEmail>;
