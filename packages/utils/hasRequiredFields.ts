import { notEmpty } from "./notEmpty";

type WithRequired<Item, Key extends keyof Item> = Item & {
  [Field in Key]-?: NonNullable<Item[Field]>;
};

export function hasRequiredFields<Item extends object, Key extends keyof Item>(
  record: Item,
  keys: readonly Key[],
): record is WithRequired<Item, Key> {
  return keys.every((key) => notEmpty(record[key]));
}

export function assertRequiredFields<Item extends object, Key extends keyof Item>(
  record: Item,
  keys: readonly Key[],
): asserts record is WithRequired<Item, Key> {
  if (hasRequiredFields(record, keys)) return;
  const names = keys.map((key) => `"${String(key)}"`).join(", ");
  throw new Error(
    `[assertRequiredFields] expected ${JSON.stringify(record)} object to have non-nullable ${names} fields`,
  );
}

export function filterByRequiredFields<Item extends object, Key extends keyof Item>(
  keys: readonly Key[],
) {
  return (item: Item | null | undefined): item is WithRequired<Item, Key> =>
    notEmpty(item) && hasRequiredFields(item, keys);
}
