import { getNameIn } from "@tarvik/i18n/getNameIn";

interface PostalAddress {
  addressLines?: (string | null)[] | null;
  locality?: string | null;
  administrativeArea?: string | null;
  /** A country's two letters. */
  regionCode?: string | null;
  postalCode?: string | null;
}

/** The address of a business listing on one line. */
export function getGmbAddress(address: PostalAddress) {
  const { addressLines, locality, administrativeArea, regionCode, postalCode } = address;
  return [
    ...(addressLines ?? []),
    administrativeArea && locality,
    [administrativeArea || locality, postalCode].filter(Boolean).join(" "),
    regionCode && (getNameIn("en", "region", regionCode) ?? regionCode),
  ]
    .filter(Boolean)
    .join(", ");
}
