export { getAddress } from "./getAddress";
export { getWalkingTime } from "./getWalkingTime";
export { formatNickname, useStoreNickname } from "./storeNickname";
export type { ProductSuffix } from "./storeNickname";
export { StoreTag, StoreTagList, StoreTagTypeToIcon } from "./StoreTag";
export type { StoreTagListProps, StoreTagProps } from "./StoreTag";
export { filterAndSortTags, isHighlyRatedTag, isKnownStoreTag, StoreTagType } from "./storeTags";
export type { StorageSpotTag, ValidStoreTag } from "./storeTags";
export { useStoreTagTranslation } from "./useStoreTagTranslation";
