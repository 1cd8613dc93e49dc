import { formatStripeAmount } from "@tarvik/i18n/currency";
import { useTranslation } from "@tarvik/i18n/useTranslation";

interface Moved {
  /** How much less the new store costs, in hundredths. */
  back: number;
  currency: string | null | undefined;
  /** The email of the account that gets the credits, if it isn't the one signed in here. */
  otherAccount?: string;
}

/** Says that a booking was moved, and how much the customer gets as credits. */
export function useMovedText() {
  const { t } = useTranslation();
  return ({ back, currency, otherAccount }: Moved) => {
    if (back === 0) return t("hook.useRebookAtSelectedStore.success2");
    const amount = formatStripeAmount(back, currency ?? "");
    return [
      t("hook.useRebookAtSelectedStore.successWithCredits", { amount }),
      otherAccount && t("cmp.chooseRefundMethodModal.creditsWait", { email: otherAccount }),
    ]
      .filter(Boolean)
      .join(" ");
  };
}
