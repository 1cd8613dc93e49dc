import { useTranslation } from "@tarvik/i18n/useTranslation";
import { useToast } from "@tarvik/rn-components/useToast";

import { useTipping } from "../TippingProvider";

/** Sends a tip and tells a failure above the sheet: the page's own messages lie behind it. */
export function useTipPress() {
  const { t } = useTranslation();
  const toast = useToast();
  const { tip } = useTipping();
  return async (amount: number) => {
    // The last one's failure must not stand beside the thanks for this one.
    toast.hideAll();
    const result = await tip(amount).catch(() => "refused");
    if (result === "refused") toast.error(t("ctx.tipping.tip.failure"));
    if (result === "offline") toast.error(t("cmp.failedOverlay.noConnection"));
  };
}
