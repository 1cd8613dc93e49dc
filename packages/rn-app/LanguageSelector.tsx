import { useMemo } from "react";

import { Analytics } from "@tarvik/analytics/analytics";
import { AppInteractionEvents } from "@tarvik/analytics/events";
import { getNameIn } from "@tarvik/i18n/getNameIn";
import { getLocale, localeDataAsOptions, type LocaleMap } from "@tarvik/i18n/locales";
import { useLocale, useTranslation } from "@tarvik/i18n/useTranslation";
import { Select } from "@tarvik/rn-components/Select";
import { prefixMatchSmallOrNative } from "@tarvik/theme/prefixMatchSmallOrNative";
import { tw } from "@tarvik/theme/tw";

import { resetLanguageOf, setLocale } from "./locale";
import type { ResettableNavigation } from "./resetNavigationLanguage";

interface Props {
  locales: LocaleMap;
  onSelectLocale?: (locale: string) => Promise<unknown>;
  /** The paths of its routes get the new language, before the texts do. */
  navigation?: ResettableNavigation;
}

export function LanguageSelector({ locales, onSelectLocale = setLocale, navigation }: Props) {
  const { t } = useTranslation("rn-app");
  const current = useLocale();
  const options = useMemo(
    () =>
      localeDataAsOptions(locales).map((option) => {
        const [language = ""] = option.id.split("-");
        return { ...option, alias: getNameIn(current.locale, "language", language) };
      }),
    [locales, current.locale],
  );

  const select = async (tag: string | undefined) => {
    const record = tag && getLocale("locale", tag);
    if (!record) return;
    if (navigation) await resetLanguageOf(navigation, record.locale);
    await onSelectLocale(record.locale);
    Analytics.track(AppInteractionEvents.LocaleChanged);
  };

  return (
    <Select
      cancelString={t("cmp.languageSelector.cancel")}
      closeOnChange
      doneString={t("cmp.languageSelector.done")}
      dropdownStyle={tw`min-h-[300px]`}
      mode={prefixMatchSmallOrNative() ? "dialog" : "dropdown"}
      onChange={(option) => void select(option?.value)}
      options={options}
      placeholder={t("cmp.languageSelector.placeholder")}
      searchPlaceholder={t("cmp.languageSelector.searchPlaceholder")}
      selectStyle={tw`max-w-[160px]`}
      titleString={t("cmp.languageSelector.title")}
      value={{ id: current.locale, value: current.locale, label: current.friendlyName }}
    />
  );
}
