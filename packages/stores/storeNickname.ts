import { useICUTranslation } from "@tarvik/i18n/icuTranslator";

import { formatNickname } from "./formatNickname";

const rightToLeft = /[\u0590-\u08ff\ufb1d-\ufdff\ufe70-\ufefc]/;

/** Otherwise an Arabic or Hebrew name would change the order of the words around it. */
const isolate = (name: string) => (rightToLeft.test(name) ? `\u2068${name}\u2069` : name);

export type ProductSuffix = "LUGGAGE_STORAGE" | "PACKAGE_ACCEPTANCE";

interface StoreNicknameRequest {
  store?: { nickname?: string | null; type?: string | null } | null;
  productSuffix?: ProductSuffix;
}

/** The name under which every screen shows a store. */
export function useStoreNickname({ store, productSuffix }: StoreNicknameRequest) {
  const { t, i18n } = useICUTranslation("store");
  const name = formatNickname({ nickname: store?.nickname ?? "", language: i18n.language });
  if (store?.type === "Locker" || !productSuffix) return name;
  const nickname = isolate(name);
  return productSuffix === "LUGGAGE_STORAGE"
    ? t("hook.useStoreNickname.luggageStorageV2", { nickname })
    : t("hook.useStoreNickname.packageAcceptanceV2", { nickname });
}
