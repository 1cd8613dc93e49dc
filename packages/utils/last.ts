export function last<Item>(list: readonly Item[]): Item | undefined {
  return list[list.length - 1];
}

export function isLatestIndex(list: readonly unknown[], index: number) {
  return index === list.length - 1;
}
