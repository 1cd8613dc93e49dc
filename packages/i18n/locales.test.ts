import { catalogLoaders } from "../../locales";
import { LOCALES, TRANSLATED_LOCALES } from "./locales";

test("each translated language has texts and a name", () => {
  expect(Object.keys(catalogLoaders).sort()).toEqual([...TRANSLATED_LOCALES].sort());
  expect(Object.keys(LOCALES)).toEqual(expect.arrayContaining(TRANSLATED_LOCALES));
});

test("a phone without plural rules still uses the right plural forms", () => {
  const own = Intl.PluralRules;
  const counts = [0, 1, 1.5, 2, 3, 5, 11, 21, 22, 100];
  const countAll = () =>
    TRANSLATED_LOCALES.map((locale) => {
      const rules = new Intl.PluralRules(locale);
      const { locale: found } = rules.resolvedOptions();
      return [found.split("-")[0], ...counts.map((count) => rules.select(count))];
    });
  const expected = countAll();
  try {
    Object.assign(Intl, { PluralRules: undefined });
    jest.isolateModules(() => jest.requireActual("./polyfills"));
    expect(Intl.PluralRules).not.toBe(own);
    expect(countAll()).toEqual(expected);
  } finally {
    Object.assign(Intl, { PluralRules: own });
  }
});
