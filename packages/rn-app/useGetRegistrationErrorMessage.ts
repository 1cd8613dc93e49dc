import { useCallback } from "react";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { getQueryErrorMessage, isQueryError } from "@tarvik/utils/getQueryErrorMessage";

/** Puts into words why an account could not be made or changed. */
export function useGetRegistrationErrorMessage() {
  const { t } = useTranslation("rn-app");
  return useCallback(
    (error: unknown, fallback?: string) => {
      switch (isQueryError(error) && getQueryErrorMessage(error)) {
        case "email has already been taken":
          return t("hooks.getRegistrationError.emailTaken");
        case "phone has already been taken":
          return t("hooks.getRegistrationError.phoneTaken");
        case "user_already_registered":
          return t("hooks.getRegistrationError.userAlreadyExists");
        default:
          return fallback ?? t("hooks.getRegistrationError.unknown");
      }
    },
    [t],
  );
}
