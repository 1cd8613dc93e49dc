import { useTranslation } from "@tarvik/i18n/useTranslation";
import { useToast } from "@tarvik/rn-components/useToast";

import { useTipping } from "../TippingProvider";

/**
 * Sends a tip. If that fails, says so above the sheet, because the page's own messages are behind
 * it.
 */
export function useTipPress() {
  const { t } = useTranslation();
  const toast = useToast();
  const { tip } = useTipping();
  return async (amount: number) => {
    // Hide the message about an earlier failure, or it would still show when this tip succeeds.
    toast.hideAll();
    const result = await tip(amount).catch(() => "refused");
    if (result === "refused") toast.error(t("ctx.tipping.tip.failure"));
    if (result === "offline") toast.error(t("cmp.failedOverlay.noConnection"));
  };
}
