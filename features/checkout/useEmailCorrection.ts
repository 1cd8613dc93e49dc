import { useState } from "react";

import { useUser } from "@/features/booking";
import { useAuth } from "@tarvik/auth/useAuth";
import { emailExp } from "@tarvik/utils/emailExp";
import { getQueryErrorMessage, isQueryError } from "@tarvik/utils/getQueryErrorMessage";

import { TAKEN } from "./useCustomerSteps";

/**
 * An account is made with the address that somebody has just typed. Until its owner has proven it,
 * the checkout can still put it right: else a stranger would get the booking's mail.
 */
export function useEmailCorrection() {
  const { authenticated } = useAuth();
  const { user, updateUser } = useUser();
  const [typed, setTyped] = useState<string>();
  const [fault, setFault] = useState<"notValid" | "taken" | "failed">();
  const [isSaving, setIsSaving] = useState(false);

  const change = (text: string | undefined) => {
    setTyped(text?.trim());
    setFault(undefined);
  };

  /** Whether the account has the address that stands in the field. */
  async function save() {
    if (typed === undefined || typed === user.email) {
      change(undefined);
      return true;
    }
    if (!emailExp.test(typed)) {
      setFault("notValid");
      return false;
    }
    setIsSaving(true);
    try {
      await updateUser({ email: typed });
      change(undefined);
      return true;
    } catch (error) {
      const isTaken = isQueryError(error) && TAKEN.includes(getQueryErrorMessage(error));
      setFault(isTaken ? "taken" : "failed");
      return false;
    } finally {
      setIsSaving(false);
    }
  }

  return {
    canCorrect: authenticated && user.emailVerified === false && Boolean(user.email),
    /** Absent while the address only shows. */
    typed,
    fault,
    isSaving,
    open: () => change(user.email),
    close: () => change(undefined),
    change,
    save,
  };
}

export type EmailCorrection = ReturnType<typeof useEmailCorrection>;
