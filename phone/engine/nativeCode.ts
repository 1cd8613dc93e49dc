import { existsSync, readdirSync, readFileSync } from "node:fs";
import { basename, extname, join } from "node:path";

/** Members of a part of Expo's modules: a module itself, one of its classes or its views. */
export interface ExpoPart {
  asyncFunctions: string[];
  functions: string[];
  values: string[];
  events: string[];
  props: string[];
}

export interface ExpoModule extends ExpoPart {
  classes: Record<string, ExpoPart>;
  views: Record<string, ExpoPart>;
}

/** What the libraries' native halves offer, according to their Kotlin and Java code. */
export interface NativeCode {
  methods: Record<string, Set<string>>;
  expoModules: Record<string, ExpoModule>;
}

type Sources = Record<string, string>;

const allMatches = (text: string, pattern: RegExp) =>
  [...text.matchAll(pattern)].flatMap((match) => match[1] ?? []);

const coreSpecs = "node_modules/react-native/src/private/specs_DEPRECATED/modules";

/** Finds the names of React Native's own modules. Only a build generates their classes. */
function readCoreNames(root: string): Sources {
  const files = readdirSync(join(root, coreSpecs)).map((file) => {
    const text = readFileSync(join(root, coreSpecs, file), "utf8");
    const name = /TurboModuleRegistry\.get\w*<Spec>\(\s*'(\w+)'/.exec(text)?.[1];
    return [`${basename(file, ".js")}Spec`, name ? `NAME = "${name}"` : ""];
  });
  return Object.fromEntries(files) as Sources;
}

/** Reads the source code of each class. If a class has several variants, joins them. */
function readSources(root: string): Sources {
  const lock = JSON.parse(readFileSync(join(root, "package-lock.json"), "utf8")) as {
    packages: Record<string, unknown>;
  };
  const sources = readCoreNames(root);
  const folders = Object.keys(lock.packages).map((library) => join(root, library, "android"));
  folders.push(join(root, "node_modules/react-native/ReactAndroid/src/main/java"));
  // The app's own modules.
  folders.push(join(root, "modules"));
  for (const folder of folders.filter(existsSync)) {
    for (const file of readdirSync(folder, { recursive: true, encoding: "utf8" })) {
      if (!/\.(kt|java)$/.test(file) || /(^|\/)(test|androidTest|example)\//.test(file)) continue;
      const className = basename(file, extname(file));
      sources[className] = (sources[className] ?? "") + readFileSync(join(folder, file), "utf8");
    }
  }
  return sources;
}

function readConstant(sources: Sources, className: string, name: string): string | undefined {
  const text = sources[className] ?? "";
  const value = new RegExp(`\\b${name}\\s*(?::\\s*String\\s*)?=\\s*(?:"(\\w+)"|(\\w+)\\.(\\w+))`);
  const [, literal, otherClass, otherName] = value.exec(text) ?? [];
  return literal ?? (otherClass && otherName && readConstant(sources, otherClass, otherName));
}

const nameOfModule =
  /getName\(\)[^"={]*[={]\s*(?:return\s+)?(?:"(\w+)"|(?:(\w+)\.)?(\w+))|@ReactModule\(\s*name\s*=\s*(?:"(\w+)"|(?:(\w+)\.)?(\w+))/;

function readModuleName(sources: Sources, className: string) {
  const found = nameOfModule.exec(sources[className] ?? "");
  if (!found) return undefined;
  const [, literal = found[4], owner = found[5] ?? className, name = found[6]] = found;
  return literal ?? (name && readConstant(sources, owner, name));
}

const method =
  /(?:@ReactMethod|@Override|\boverride|\babstract)(?:\([^)]*\))?(?:\s+@\w+(?:\([^)]*\))?)*(?:\s+[\w<>,.?@[\]]+)*?\s+(\w+)\s*\(/g;

function readMethods(sources: Sources) {
  const methods: NativeCode["methods"] = {};
  for (const [className, text] of Object.entries(sources)) {
    const spec = /\bNative\w+Spec\b/.exec(text)?.[0] ?? "";
    const name = readModuleName(sources, className) ?? readModuleName(sources, spec);
    if (!name) continue;
    const found = allMatches(`${text}\n${sources[spec] ?? ""}`, method);
    methods[name] = new Set([...(methods[name] ?? []), ...found]);
  }
  return methods;
}

/** Returns where the block ends that begins at the next brace. */
function findEnd(text: string, from: number) {
  let depth = 0;
  for (let index = text.indexOf("{", from); index < text.length; index += 1) {
    if (text[index] === "{") depth += 1;
    if (text[index] === "}" && (depth -= 1) === 0) return index + 1;
  }
  return text.length;
}

/** Takes out the blocks with such a head, because their members aren't the module's own. */
function takeBlocks(text: string, head: RegExp) {
  const blocks: { name: string; text: string }[] = [];
  let rest = text;
  for (let match = head.exec(rest); match; match = head.exec(rest)) {
    const end = findEnd(rest, match.index);
    const name = match.slice(1).find(Boolean) ?? "";
    blocks.push({ name, text: rest.slice(match.index + match[0].length, end) });
    rest = rest.slice(0, match.index) + rest.slice(end);
  }
  return { blocks, rest };
}

function readExpoPart(text: string, file: string): ExpoPart {
  const events = allMatches(text, /\bEvents\(([^)]*)\)/g).flatMap((list) => {
    const constant = /^\s*(\w+)\s*$/.exec(list)?.[1];
    const named =
      constant && new RegExp(`\\b${constant}\\s*=\\s*arrayOf\\(([^)]*)`).exec(file)?.[1];
    return allMatches(named || list, /"(\w+)"/g);
  });
  return {
    asyncFunctions: allMatches(text, /\bAsyncFunction(?:<[^>]*>)?\("(\w+)"/g),
    functions: allMatches(text, /\bFunction(?:<[^>]*>)?\("(\w+)"/g),
    values: allMatches(text, /\b(?:Property|Constant)(?:<[^>]*>)?\("(\w+)"/g),
    props: allMatches(text, /\bProp(?:<[^>]*>)?\("(\w+)"/g),
    events,
  };
}

function readExpoModules(sources: Sources) {
  const modules: NativeCode["expoModules"] = {};
  for (const [className, file] of Object.entries(sources)) {
    const start = file.search(/\bModuleDefinition\s*\{/);
    const [, literal, constant] = /\bName\((?:"(\w+)"|(\w+))\)/.exec(file) ?? [];
    const name = literal ?? (constant && readConstant(sources, className, constant));
    if (start < 0 || !name) continue;
    const definition = file.slice(start, findEnd(file, start));
    const classes = takeBlocks(
      definition,
      /\bClass(?:<\w+>)?\((?:"(\w+)"[^)]*|(\w+)::class)\)\s*\{/,
    );
    const views = takeBlocks(classes.rest, /\bView\((?:"(\w+)"[^)]*|\w+::class)\)\s*\{/);
    const readParts = (blocks: typeof classes.blocks) =>
      Object.fromEntries(blocks.map((block) => [block.name, readExpoPart(block.text, file)]));
    modules[name] = {
      ...readExpoPart(views.rest, file),
      classes: readParts(classes.blocks),
      views: readParts(views.blocks),
    };
  }
  return modules;
}

export function readNativeCode(root: string): NativeCode {
  const sources = readSources(root);
  return { methods: readMethods(sources), expoModules: readExpoModules(sources) };
}
