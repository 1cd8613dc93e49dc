const { readdirSync, readFileSync } = require("node:fs");
const { join } = require("node:path");

const features = join(__dirname, "..", "features");
const readIndex = (feature) => readFileSync(join(features, feature, "index.ts"), "utf8");

const known = new Map();

/** Maps each name that a feature's index exports to the file that it comes from. */
function findSources(feature) {
  if (known.has(feature)) return known.get(feature);
  const sources = new Map();
  const exported = readIndex(feature).matchAll(/^export \{([^}]*)\} from "([^"]+)";/gm);
  for (const [, names, from] of exported) {
    const source = from.startsWith("./") ? `@/features/${feature}/${from.slice(2)}` : from;
    for (const name of names.split(",")) sources.set(name.trim(), source);
  }
  known.set(feature, sources);
  return sources;
}

/**
 * A Babel plugin. If code imports from a feature's index, this imports each thing from its own file
 * instead. The bundler keeps unused exports, so the index would bring the whole feature along.
 */
module.exports = ({ types: t }) => ({
  name: "direct-imports",
  visitor: {
    "ImportDeclaration|ExportNamedDeclaration"(path) {
      const { source, specifiers } = path.node;
      const feature = /^@\/features\/([\w-]+)$/.exec(source?.value ?? "")?.[1];
      if (!feature) return;
      const sources = findSources(feature);
      const isImport = t.isImportDeclaration(path.node);
      const nameOf = ({ imported, local }) => (isImport ? imported : local)?.name;
      if (!specifiers.some((specifier) => sources.has(nameOf(specifier)))) return;
      const declare = isImport
        ? (specifier, from) => t.importDeclaration([specifier], from)
        : (specifier, from) => t.exportNamedDeclaration(null, [specifier], from);
      path.replaceWithMultiple(
        specifiers.map((specifier) =>
          declare(specifier, t.stringLiteral(sources.get(nameOf(specifier)) ?? source.value)),
        ),
      );
    },
  },
});

/** The texts of all indexes. If one changes, the bundler's cache is out of date. */
module.exports.readIndexes = () =>
  readdirSync(features, { withFileTypes: true })
    .filter((entry) => entry.isDirectory())
    .map(({ name }) => readIndex(name));
