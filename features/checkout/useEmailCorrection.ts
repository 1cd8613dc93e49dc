import { useState } from "react";

import { useGetUserReservationsQuery } from "@/api/hooks";
import { canReplaceEmail, correctEmail, useUser } from "@/features/booking";
import { useAuth } from "@tarvik/auth/useAuth";
import { emailExp } from "@tarvik/utils/emailExp";
import { getListQueryNodes } from "@tarvik/utils/getListQueryNodes";
import { getQueryErrorMessage, isQueryError } from "@tarvik/utils/getQueryErrorMessage";

import { useRemovePaymentMethod } from "./side/useRemovePaymentMethod";
import { TAKEN } from "./useCustomerSteps";

/**
 * A mistyped address can be put right before the booking: else a stranger would get its mail.
 * `isPerhapsBooked` tells of a booking that may be paid, though the account doesn't show it yet.
 */
export function useEmailCorrection(isPerhapsBooked: boolean) {
  const { authenticated } = useAuth();
  const { user, updateUser } = useUser();
  const { data, refetch } = useGetUserReservationsQuery(undefined, { enabled: authenticated });
  const removeCard = useRemovePaymentMethod();
  const toList = (answer: typeof data) => answer && getListQueryNodes(answer.user?.reservations);
  const canCorrect = authenticated && !isPerhapsBooked && canReplaceEmail(user, toList(data));
  const [typed, setTyped] = useState<string>();
  const [fault, setFault] = useState<"notValid" | "taken" | "failed">();
  const [isSaving, setIsSaving] = useState(false);

  const change = (text: string | undefined) => {
    setTyped(text?.trim());
    setFault(undefined);
  };

  /** Answers whether the cards are still there, once the account has the address in the field. */
  async function save() {
    if (typed === undefined || typed === user.email) {
      change(undefined);
      return { hasKeptCards: true };
    }
    if (!emailExp.test(typed)) {
      setFault("notValid");
      return undefined;
    }
    setIsSaving(true);
    try {
      const saved = await correctEmail(user, typed, {
        loadReservations: async () => toList((await refetch()).data),
        async removeCards() {
          for (const { id } of user.billingInformation.availableCards) {
            if (id) await removeCard(id);
          }
        },
        update: (email) => updateUser({ email }),
      });
      change(undefined);
      return saved;
    } catch (error) {
      const isTaken = isQueryError(error) && TAKEN.includes(getQueryErrorMessage(error));
      setFault(isTaken ? "taken" : "failed");
      return undefined;
    } finally {
      setIsSaving(false);
    }
  }

  return {
    canCorrect,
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
