import { useMemo } from "react";
import { useWindowDimensions } from "react-native";

import { Analytics } from "@tarvik/analytics/analytics";
import { AppInteractionEvents } from "@tarvik/analytics/events";
import { getNameIn } from "@tarvik/i18n/getNameIn";
import { getLocale, localeDataAsOptions, type LocaleMap } from "@tarvik/i18n/locales";
import { useLocale, useTranslation } from "@tarvik/i18n/useTranslation";
import { rowLayout } from "@tarvik/rn-components/Picker/pickerState";
import { Select } from "@tarvik/rn-components/Select";
import { prefixMatchSmallOrNative } from "@tarvik/theme/prefixMatchSmallOrNative";
import { tw } from "@tarvik/theme/tw";

import { resetLanguageOf, setLocale } from "./locale";
import type { ResettableNavigation } from "./resetNavigationLanguage";

/** Where the list begins, and a little space below it. */
const HEADER_HEIGHT = 80;

/**
 * Shows all languages if the window is high enough. Otherwise the list ends in the middle of a row,
 * so that people see that it scrolls.
 */
function getListHeight(count: number, windowHeight: number) {
  const { length: row } = rowLayout("dropdown", 0);
  const room = (windowHeight - HEADER_HEIGHT) / row;
  return row * (room >= count ? count : Math.max(6, Math.floor(room - 0.5)) + 0.5);
}

interface Props {
  locales: LocaleMap;
  onSelectLocale?: (locale: string) => Promise<unknown>;
  /** The paths of its routes get the new language, before the texts do. */
  navigation?: ResettableNavigation;
}

export function LanguageSelector({ locales, onSelectLocale = setLocale, navigation }: Props) {
  const { t } = useTranslation("rn-app");
  const current = useLocale();
  const { height } = useWindowDimensions();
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
      dropdownStyle={{ minHeight: getListHeight(options.length, height) }}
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
