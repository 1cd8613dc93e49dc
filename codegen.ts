import type { CodegenConfig } from "@graphql-codegen/cli";

const config: CodegenConfig = {
  schema: "api/schema.graphql",
  documents: "api/operations/*.graphql",
  generates: {
    "api/generated/enums.ts": {
      plugins: ["typescript"],
      config: { onlyEnums: true, enumsAsConst: true },
    },
    "api/generated/types.ts": {
      plugins: ["typescript", "typescript-operations"],
      config: {
        enumValues: "./enums",
        inlineFragmentTypes: "combine",
        onlyOperationTypes: true,
        scalars: { DateTime: "string", NaiveDateTime: "string" },
        skipTypename: true,
        strictScalars: true,
        useTypeImports: true,
      },
    },
    "api/generated/documents.ts": { plugins: ["./api/codegen/documents.js"] },
    "api/generated/hooks.ts": { plugins: ["./api/codegen/hooks.js"] },
  },
};

export default config;
