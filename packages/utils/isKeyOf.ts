export function isKeyOf<Item extends object>(key: PropertyKey, record: Item): key is keyof Item {
  return key in record;
}
