import { readdirSync } from "fs";
import { join } from "path";

import { IntlMessageFormat } from "intl-messageformat";

import { COUNTRIES } from "@tarvik/i18n/countries";
import { LOCALES } from "@tarvik/i18n/locales";

import { catalogLoaders, type CatalogTable, englishTables, type Namespace } from ".";

type Texts = Map<string, string>;

function textsOf(table: CatalogTable, prefix = ""): Texts {
  return new Map(
    Object.entries(table).flatMap(([key, value]) =>
      typeof value === "string" ? [[prefix + key, value]] : [...textsOf(value, `${prefix}${key}.`)],
    ),
  );
}

const placeholder = /\{\{[^{}]*\}\}/g;
const isIcu = (text: string) => text.replace(placeholder, "").includes("{");

/** The plural forms that counts take in a language: two in English, four in Polish. */
function formsOf(tag: string): string[] {
  const rules = new Intl.PluralRules(tag);
  const counts = [...Array(200).keys(), 1.5];
  return [...new Set(counts.map((count) => rules.select(count)))];
}

/** Russian says 21 and 31 with the form of 1, so that "one day" would be wrong there. */
function isOneShared(tag: string): boolean {
  const rules = new Intl.PluralRules(tag);
  return [...Array(100).keys()].some((count) => count > 1 && rules.select(count) === "one");
}

/** What a translation must keep of the English text, with the plural forms that it needs. */
function marksOf(text: string, forms?: string[]): string {
  const tags: string[] = [];
  const open: string[] = [];
  for (const [, slash, name = ""] of text.matchAll(/<(\/?)(\w+)>/g)) {
    if (!slash) tags.push([...open, name].join(">"));
    if (!slash) open.push(name);
    else if (open.pop() !== name) tags.push(`misplaced </${name}>`);
  }
  tags.push(...open.map((name) => `unclosed <${name}>`));
  const values = isIcu(text)
    ? icuArguments(
        new IntlMessageFormat(text, "en", undefined, { ignoreTag: true }).getAst(),
        forms,
      )
    : (text.match(placeholder) ?? []).map((mark) => mark.replace(/\s/g, ""));
  return [...new Set(values), ...tags].sort().join(" ");
}

function icuArguments(
  elements: ReturnType<IntlMessageFormat["getAst"]>,
  forms?: string[],
): string[] {
  return elements.flatMap((element) => {
    if (!("value" in element) || element.type === 0) return [];
    if (!("options" in element)) return [`{${element.value}}`];
    const branches = Object.entries(element.options);
    const names = branches.map(([name]) => name);
    const exact = names.filter((name) => name.startsWith("="));
    return [
      `{${element.value}: ${(forms ? [...exact, ...forms] : names).sort().join(" ")}}`,
      ...branches.flatMap(([, branch]) => icuArguments(branch.value, forms)),
    ];
  });
}

function faultsOf(table: CatalogTable, english: CatalogTable, tag = "en"): string[] {
  const faults: string[] = [];
  const forms = formsOf(tag);
  const texts = textsOf(table);
  const originals = textsOf(english);
  for (const key of texts.keys()) if (!originals.has(key)) faults.push(`${key}: unknown`);
  for (const [key, original] of originals) {
    const text = texts.get(key);
    const [, family, form] = /^(.+)_(one|few|many|other)$/.exec(key) ?? [];
    const tellsNumber = form === "one" && isOneShared(tag);
    const model = (tellsNumber && originals.get(`${family}_other`)) || original;
    if (text === undefined) faults.push(`${key}: missing`);
    else if (!text.trim()) faults.push(`${key}: empty`);
    else {
      try {
        const [expected, found] = [marksOf(model, forms), marksOf(text)];
        if (found !== expected) faults.push(`${key}: has "${found}" instead of "${expected}"`);
        if (/misplaced|unclosed/.test(found)) faults.push(`${key}: ${found}`);
      } catch {
        faults.push(`${key}: does not parse`);
      }
    }
    for (const each of family ? ["one", "few", "many", "other"] : []) {
      if (!texts.has(`${family}_${each}`)) faults.push(`${family}: no form "${each}"`);
    }
  }
  return [...new Set(faults)];
}

const namespaces = Object.keys(englishTables) as Namespace[];

test.each(Object.entries(catalogLoaders))("%s is complete and well-formed", async (tag, loader) => {
  const tables = readdirSync(join(__dirname, tag)).filter((file) => file.endsWith(".json"));
  // A language is translated as a whole or not at all.
  const expected = tables.length ? namespaces : [];
  expect(tables.sort()).toEqual(expected.map((namespace) => `${namespace}.json`).sort());
  expect(Object.keys(loader).sort()).toEqual([...expected].sort());

  for (const namespace of expected) {
    const loaded = await loader[namespace]!();
    const table = "default" in loaded ? (loaded.default as CatalogTable) : loaded;
    expect({ namespace, faults: faultsOf(table, englishTables[namespace], tag) }).toEqual({
      namespace,
      faults: [],
    });
  }
});

/** Faults that nobody sees in a table, only on the screen. */
const TYPOGRAPHY: readonly { languages?: string[]; fault: string; pattern: RegExp }[] = [
  { fault: "has an ellipsis instead of three full stops", pattern: /…/ },
  {
    fault: "can end a line with the first letter of E-Mail: write E-\\u2060Mail",
    pattern: /[^\p{L}]e-\p{L}/iu,
  },
  {
    languages: ["fr-FR"],
    fault: "has no unbreakable space before a mark",
    pattern: / [?!:;%»]|« |\p{L}[?!;»]/u,
  },
  {
    languages: ["zh-CN"],
    fault: "has a blank beside a Chinese character",
    pattern: /\p{Script=Han} [\w{<]|[\w}] \p{Script=Han}/u,
  },
];

const findTypographyFaults = (tag: string, table: CatalogTable) =>
  [...textsOf(table)].flatMap(([key, text]) =>
    TYPOGRAPHY.filter(
      ({ languages, pattern }) => (!languages || languages.includes(tag)) && pattern.test(text),
    ).map(({ fault }) => `${key} ${fault}`),
  );

test.each(Object.entries(catalogLoaders))("%s is typeset well", async (tag, loader) => {
  for (const namespace of namespaces) {
    const loaded = await loader[namespace]?.();
    if (!loaded) continue;
    const table = "default" in loaded ? (loaded.default as CatalogTable) : loaded;
    expect({ namespace, faults: findTypographyFaults(tag, table) }).toEqual({
      namespace,
      faults: [],
    });
  }
});

test("the example in a list's search field is found, also where only the list's own names are", async () => {
  const names = [
    ...COUNTRIES.flatMap(({ name, native }) => [name, native]),
    ...Object.values(LOCALES).map(({ friendlyName }) => friendlyName),
  ];
  const examples: string[] = [];
  for (const loader of Object.values(catalogLoaders)) {
    for (const namespace of ["auth", "rn-app"] as const) {
      const loaded = await loader[namespace]!();
      const table = "default" in loaded ? (loaded.default as CatalogTable) : loaded;
      for (const [key, text] of textsOf(table)) {
        if (key.endsWith("earchPlaceholder")) examples.push(text);
      }
    }
  }
  expect(examples.length).toBeGreaterThan(20);
  expect(examples.filter((example) => !names.includes(example))).toEqual([]);
});

test("every kind of fault is noticed", () => {
  const english = {
    greeting: "Hello {{ name }}",
    terms: "Read the <terms>terms</terms>",
    doors: "{count, plural, one {# door} other {# doors}}",
    time: "{time} min",
    bags_one: "{{count}} bag",
    bags_few: "{{count}} bags",
    bags_many: "{{count}} bags",
    bags_other: "{{count}} bags",
    title: "Title",
    close: "Close",
  };
  const faulty = {
    greeting: "Hallo {{nombre}}",
    terms: "Lies die <Terms>Bedingungen</terms>",
    doors: "{count, plural, one {# Tür}}",
    time: "{{time}} Min.",
    bags_one: "{{count}} Tasche",
    bags_many: "{{count}} Taschen",
    bags_other: "{{count}} Taschen",
    title: " ",
    extra: "Mehr",
  };
  expect(faultsOf(english, english)).toEqual([]);
  expect(faultsOf(faulty, english).map((fault) => fault.split(":")[0])).toEqual([
    "extra",
    "greeting",
    "terms",
    "terms",
    "doors",
    "time",
    "bags",
    "bags_few",
    "title",
    "close",
  ]);
});

test("a form that serves more counts than 1 tells the number", () => {
  const table = {
    stay_one: "Free for a day",
    stay_few: "Free for {{count}} days",
    stay_many: "Free for {{count}} days",
    stay_other: "Free for {{count}} days",
  };
  expect(faultsOf(table, table, "pl")).toEqual([]);
  expect(faultsOf(table, table, "ru")).toEqual([
    expect.stringMatching(/^stay_one: has "" instead/),
  ]);
});
