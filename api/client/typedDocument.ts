declare const types: unique symbol;

/** An operation's text that knows the types of its reply and variables. */
export type TypedDocument<Data, Variables> = string & {
  [types]?: (variables: Variables) => Data;
};

/** The variables that a caller passes. They may be left out if the operation needs none. */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type -- what has no required member
export type Given<Variables> = {} extends Variables ? Variables | void : Variables;

export function readOperation(document: string) {
  const [, kind, name] = document.match(/^\s*(query|mutation)\s+(\w+)/) ?? [];
  return { kind: kind as "query" | "mutation", name };
}
