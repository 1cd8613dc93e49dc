export function optionalFilter<Item>(
  item: Item,
  predicate: (item: Item) => boolean,
  isActive: boolean | null | undefined,
  defaultResult = true,
) {
  return isActive ? predicate(item) : defaultResult;
}
