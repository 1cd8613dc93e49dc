import { intlDisplayNames } from "./getNameIn";
import { useTranslation } from "./useTranslation";

/** Names of countries, languages or currencies in the app's language. */
export const useDisplayNames = (options: Intl.DisplayNamesOptions) =>
  intlDisplayNames({ locale: useTranslation().i18n.language, options });

export const useDisplayRegionName = (options?: Partial<Intl.DisplayNamesOptions>) =>
  useDisplayNames({ ...options, type: "region" });
