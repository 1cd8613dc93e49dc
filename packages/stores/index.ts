export { getAddress } from "./getAddress";
export { getGmbAddress } from "./getGmbAddress";
export { getWalkingTime } from "./getWalkingTime";
export { sortByStoreName } from "./sortByStoreName";
export { formatNickname } from "./formatNickname";
export { useStoreNickname } from "./storeNickname";
export type { ProductSuffix } from "./storeNickname";
export { HolidayInfo } from "./HolidayInfo";
export { OpeningHours } from "./OpeningHours";
export { OpeningHoursTag, OpeningHoursTagSkeleton } from "./OpeningHoursTag";
export { StoreTag, StoreTag as StoreTagV2, StoreTagList, StoreTagTypeToIcon } from "./StoreTag";
export type { StoreTagListProps, StoreTagProps } from "./StoreTag";
export { filterAndSortTags, isHighlyRatedTag, isKnownStoreTag, StoreTagType } from "./storeTags";
export type { StorageSpotTag, ValidStoreTag } from "./storeTags";
export { useStoreTagTranslation } from "./useStoreTagTranslation";
export { StoreTypeIcon, StoreTypeIconSkeleton } from "./StoreTypeIcon";
export { resolveStoreTypeIcon, StoreTypeIcons } from "./storeTypeIcons";
export { resolveStoreTypeImage, StoreTypeImages } from "./storeTypeImages";
export { type StoreType, StoreTypes, useStoreTypeText } from "./storeTypes";
export { StoreTypeTag, StoreTypeTagSkeleton } from "./StoreTypeTag";

// These belong to another package. They are here for code that imports everything from this one.
export * from "@tarvik/opening-hours";
