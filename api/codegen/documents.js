const { Kind, print, stripIgnoredCharacters, visit } = require("graphql");

const definitionsOf = (documents) => documents.flatMap((file) => file.document.definitions);

/** Every fragment that a definition reaches, depth first, each once. */
function reachedFragments(definition, fragments, reached = new Set()) {
  visit(definition, {
    FragmentSpread({ name }) {
      if (reached.has(name.value)) return;
      reached.add(name.value);
      reachedFragments(fragments.get(name.value), fragments, reached);
    },
  });
  return reached;
}

const pascalCase = (name) =>
  name
    .split(/(?<=[a-z])(?=[A-Z])|(?<=[A-Z])(?=[A-Z][a-z])/)
    .map((word) => word[0].toUpperCase() + word.slice(1).toLowerCase())
    .join("");

/** Operations as `{ name, type: "Query" | "Mutation", typeName }`, in the order they are written. */
function listOperations(documents) {
  return definitionsOf(documents)
    .filter(({ kind }) => kind === Kind.OPERATION_DEFINITION)
    .map((definition) => ({
      definition,
      name: definition.name.value,
      type: pascalCase(definition.operation),
      typeName: pascalCase(definition.name.value),
    }));
}

// The client itself sends these when a token has expired, so they get no hook and no SDK method.
const INTERNAL = ["RefreshToken"];

/** One text constant for each fragment and operation; shared fragments stand in the bundle once. */
function plugin(_schema, documents) {
  const fragments = new Map(
    definitionsOf(documents)
      .filter(({ kind }) => kind === Kind.FRAGMENT_DEFINITION)
      .map((definition) => [definition.name.value, definition]),
  );
  const text = (definition) => JSON.stringify(stripIgnoredCharacters(print(definition)));
  const reached = (definition) => [...reachedFragments(definition, fragments)];

  const fragmentTexts = [...fragments].map(
    ([name, definition]) => `  ${name}: ${text(definition)},`,
  );
  const fragmentDocuments = [...fragments].map(
    ([name, definition]) =>
      `export const ${pascalCase(name)}FragmentDoc = join(${[name, ...reached(definition)].map((each) => `f.${each}`).join(", ")});`,
  );
  const operations = listOperations(documents);
  const operationDocuments = operations.map(
    ({ definition, type, typeName }) =>
      `export const ${typeName}Document: TypedDocument<types.${typeName}${type}, types.${typeName}${type}Variables> = join(${[text(definition), ...reached(definition).map((each) => `f.${each}`)].join(", ")});`,
  );

  return {
    prepend: [
      'import type { TypedDocument } from "../client/typedDocument";',
      'import type * as types from "./types";',
    ],
    content: [
      'const join = (...texts: string[]) => texts.join("");',
      "",
      "const f = {",
      ...fragmentTexts,
      "};",
      "",
      ...fragmentDocuments,
      "",
      ...operationDocuments,
      "",
      "/** By the operation's name, as the SDK offers them. */",
      "export const sdkDocuments = {",
      ...operations
        .filter(({ name }) => !INTERNAL.includes(name))
        .map(({ name, typeName }) => `  ${name}: ${typeName}Document,`),
      "};",
    ].join("\n"),
  };
}

module.exports = { plugin, listOperations, INTERNAL };
