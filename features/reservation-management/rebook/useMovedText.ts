import { formatStripeAmount } from "@tarvik/i18n/currency";
import { useTranslation } from "@tarvik/i18n/useTranslation";

interface Moved {
  /** What the new store costs less, in hundredths. */
  back: number;
  currency: string | null | undefined;
  /** Where the credits wait, unless that is the account in use here. */
  otherAccount?: string;
}

/** Tells of a move, and of the credits that it has brought. */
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
