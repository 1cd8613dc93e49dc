/*
 * Reads the GraphQL schema file once, when the module is loaded, and joins it to the resolvers.
 * For a request, createContext turns headers into the Context those resolvers get. A token that
 * authenticate rejects leaves the caller without an account but sets hasStaleToken, unlike a
 * request without a token.
 */
import { readFileSync } from "node:fs";
import { join } from "node:path";

import { createSchema } from "graphql-yoga";

import { authenticate } from "./accounts";
import { resolvers } from "./resolvers";
import type { Context } from "./resolvers/context";
import type { Backend } from "./types";

export const schema = createSchema<Context>({
  typeDefs: readFileSync(join(__dirname, "../../api/schema.graphql"), "utf8"),
  resolvers,
});

/** Finds out from the request's headers who sends it. */
export function createContext(
  backend: Backend,
  header: (name: string) => string | null | undefined,
): Context {
  const token = /^Bearer (.+)$/i.exec(header("authorization") ?? "")?.[1];
  const account = token ? authenticate(backend, token) : null;
  return {
    backend,
    hasStaleToken: Boolean(token && !account),
    caller: {
      account,
      nonce: header("x-tarvik-reservation-nonce") ?? null,
      nonces: parseNonces(header("x-tarvik-reservation-nonces")),
      platform: header("x-tarvik-platform") ?? null,
      appName: header("x-tarvik-app-name") ?? null,
    },
  };
}

function parseNonces(text: string | null | undefined): Record<string, unknown> {
  try {
    const nonces: unknown = JSON.parse(text || "{}");
    // The text "null" parses to null, which typeof also calls an object, hence the first check.
    return nonces && typeof nonces === "object" ? (nonces as Record<string, unknown>) : {};
  } catch {
    return {};
  }
}
