const { INTERNAL, listOperations } = require("./documents");

/** Two hooks for each query, one for each mutation. */
function plugin(_schema, documents) {
  const operations = listOperations(documents).filter(({ name }) => !INTERNAL.includes(name));
  const hooks = operations.flatMap(({ type, typeName }) =>
    type === "Query"
      ? [
          `export const use${typeName}Query = makeQueryHook(documents.${typeName}Document);`,
          `export const useInfinite${typeName}Query = makeInfiniteQueryHook(documents.${typeName}Document);`,
        ]
      : [`export const use${typeName}Mutation = makeMutationHook(documents.${typeName}Document);`],
  );
  return {
    prepend: [
      'import { makeInfiniteQueryHook, makeMutationHook, makeQueryHook } from "../client/makeHooks";',
      'import * as documents from "./documents";',
    ],
    content: hooks.join("\n"),
  };
}

module.exports = { plugin };
