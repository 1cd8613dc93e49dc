import type { Account, Backend, Caller } from "../types";
import { Refusal } from "../refusal";

export type Context = {
  backend: Backend;
  caller: Caller;
  /** Whether the request contains a sign-in token that is no longer valid. */
  hasStaleToken: boolean;
};

// The schema has checked the arguments before a resolver sees them.
export type Resolver = (args: any, context: Context) => unknown;
export type Resolvers = Record<string, Resolver>;

export const done = { status: "success" };

export function signedIn({ caller }: Context): Account {
  if (!caller.account) throw new Refusal("unauthorized");
  return caller.account;
}
