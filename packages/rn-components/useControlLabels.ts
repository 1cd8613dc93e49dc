import { useTranslation } from "@tarvik/i18n/useTranslation";

/** Names of the controls that show only an icon, for screen readers. */
export function useControlLabels() {
  const { t } = useTranslation("customer", { useSuspense: false });
  return { back: t("screen.confirmation.back"), close: t("modal.openingHoursModal.cta") };
}
