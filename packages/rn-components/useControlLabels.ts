import { useTranslation } from "@tarvik/i18n/useTranslation";

/** Names of the controls that have no text of their own, for screen readers. */
export function useControlLabels() {
  const { t } = useTranslation("customer", { useSuspense: false });
  const { t: tApp } = useTranslation("rn-app", { useSuspense: false });
  return {
    get back() {
      return t("screen.confirmation.back");
    },
    get close() {
      return t("modal.openingHoursModal.cta");
    },
    get oneTimeCode() {
      return tApp("cmp.controls.oneTimeCode");
    },
    get pictures() {
      return tApp("cmp.controls.pictures");
    },
    get resize() {
      return tApp("cmp.controls.resize");
    },
  };
}
