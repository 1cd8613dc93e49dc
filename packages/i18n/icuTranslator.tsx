import { createInstance } from "i18next";
import ICU from "i18next-icu";
import type { PropsWithChildren } from "react";

import { createNonNullableContext } from "@tarvik/utils/createNonNullableContext";

import { type AppTranslator, appTranslator, sharedOptions } from "./appTranslator";
import type { Namespace } from "./textKeys";
import { renderRichText, type TransProps } from "./Trans";
import { type Translation, useTranslation } from "./useTranslation";

/** Reads texts in ICU message syntax ("{time} min") from the app translator's tables. */
export const icuTranslator = createInstance() as unknown as AppTranslator;

void icuTranslator.use(ICU).init({
  ...sharedOptions,
  lng: appTranslator.language,
  // Share the object itself, so that tables that the app translator loads later appear here, too.
  resources: appTranslator.store.data,
});

appTranslator.on("languageChanged", (language) => void icuTranslator.changeLanguage(language));

const [IcuTranslatorContext, useIcuTranslator] =
  createNonNullableContext<AppTranslator>("IcuTranslator");

export function IcuTranslatorProvider({ children }: PropsWithChildren) {
  return (
    <IcuTranslatorContext.Provider value={icuTranslator}>{children}</IcuTranslatorContext.Provider>
  );
}

export function useICUTranslation<Name extends Namespace = "customer">(
  namespace?: Name,
): Translation<Name> {
  // The ICU translator can't load tables. This call loads the table, and renders again when it
  // arrives.
  useTranslation(namespace);
  return useTranslation(namespace, { i18n: useIcuTranslator() });
}

export function ICUTrans<Name extends Namespace = "customer">(props: TransProps<Name>) {
  const { t } = useICUTranslation(props.ns);
  return renderRichText(t, props);
}
