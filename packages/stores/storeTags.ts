import { isNumber } from "@tarvik/utils/isNumber";

export enum StoreTagType {
  DedodeVuvo = "dedodevuvo",
  Featured = "featured",
  LoyaltyProgramLevel3 = "loyalty_program_level_3",
  HighlyRated = "highly_rated",
  MostPopular = "most_popular",
  OpenAllTime = "open_24_7",
  OpenLate = "open_late",
}

/** A tag as the back end sends it. */
export interface StorageSpotTag {
  key?: string | null;
  name?: string | null;
  colorHex?: string | null;
  weight?: number | null;
}

export interface ValidStoreTag {
  key: StoreTagType;
  name: string;
  colorHex: string;
  weight: number;
}

const known = new Set<unknown>(Object.values(StoreTagType));

export function isKnownStoreTag(key: unknown): key is StoreTagType {
  return known.has(key);
}

const premium = new Set<unknown>([
  StoreTagType.DedodeVuvo,
  StoreTagType.LoyaltyProgramLevel3,
  StoreTagType.Featured,
]);

/** Whether the tag is in the premium group. "highly_rated" has the same text but isn't in it. */
export function isHighlyRatedTag(key: string | null | undefined) {
  return premium.has(key);
}

function hasAllTagFields<Tag extends StorageSpotTag>(
  tag: Tag | null | undefined,
): tag is Tag & ValidStoreTag {
  return Boolean(tag?.colorHex && tag.name) && isKnownStoreTag(tag?.key) && isNumber(tag?.weight);
}

/** The complete tags with a known key, highest weight first. */
export function filterAndSortTags(
  tags: readonly (StorageSpotTag | null | undefined)[] | null | undefined,
): ValidStoreTag[] {
  return (tags ?? []).filter(hasAllTagFields).sort((a, b) => b.weight - a.weight);
}
