import { Config } from "@tarvik/config/config";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { SOMETHING_WENT_WRONG } from "./somethingWentWrong";

/** Says that the support chat can't be opened, and names the address that people can write to. */
export function useSupportAwayText() {
  const { t } = useTranslation("rn-app");
  const address = Config.supportEmail;
  return address ? t("cmp.supportAddress.chatAway", { address }) : t(SOMETHING_WENT_WRONG);
}
