import type { englishTables, Namespace } from "../../locales";

export type { Namespace };

type WithoutPluralSuffix<Key extends string> = Key extends `${infer Base}_one`
  ? Base
  : Key extends `${infer Base}_few`
    ? Base
    : Key extends `${infer Base}_many`
      ? Base
      : Key extends `${infer Base}_other`
        ? Base
        : Key;

type KeysOf<Table> = {
  [Key in keyof Table & string]: Table[Key] extends string
    ? WithoutPluralSuffix<Key>
    : `${Key}.${KeysOf<Table[Key]>}`;
}[keyof Table & string];

type Keys = { [Name in Namespace]: KeysOf<(typeof englishTables)[Name]> };

type PrefixedKey = { [Name in Namespace]: `${Name}:${Keys[Name]}` }[Namespace];

/** A key of the namespace, or of any other one with its name in front: "rn-app:ctx.…". */
export type TextKey<Name extends Namespace = "customer"> = Keys[Name] | PrefixedKey;

/** What fills a text's placeholders; `count` also chooses the plural form. */
export interface TextValues {
  count?: number;
  [placeholder: string]: string | number | undefined;
}

export type Translate<Name extends Namespace = "customer"> = (
  key: TextKey<Name>,
  values?: TextValues,
) => string;
