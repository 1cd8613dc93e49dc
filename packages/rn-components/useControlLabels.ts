import { useTranslation } from "@tarvik/i18n/useTranslation";

/** Names of the controls that show only an icon, for screen readers. */
export function useControlLabels() {
  const { t } = useTranslation("customer", { useSuspense: false });
  return {
    get back() {
      return t("screen.confirmation.back");
    },
    get close() {
      return t("modal.openingHoursModal.cta");
    },
  };
}
