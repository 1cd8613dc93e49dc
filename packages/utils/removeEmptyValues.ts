import { notEmpty } from "./notEmpty";

export function removeEmptyValues<Item extends object>(record: Item) {
  return Object.fromEntries(Object.entries(record).filter(([, value]) => notEmpty(value))) as {
    [Field in keyof Item]?: NonNullable<Item[Field]>;
  };
}
