import { createContext, runInContext, type Script } from "node:vm";

import { shiftClock } from "../../e2e/clock";

/** What Node's engine has and the phone's lacks. */
const LACKING = [
  "console",
  "Intl.PluralRules",
  "Intl.DisplayNames",
  "Intl.ListFormat",
  "Intl.RelativeTimeFormat",
  "Intl.Locale",
  "Intl.Segmenter",
  "Array.prototype.toSorted",
  "FinalizationRegistry",
];

export type Callback = (...args: unknown[]) => unknown;

/** The globals that the app's scripts see. */
export type Globals = Record<string, unknown> & {
  Object: ObjectConstructor;
  Array: ArrayConstructor;
  ArrayBuffer: ArrayBufferConstructor;
  Promise: PromiseConstructor;
  Error: ErrorConstructor;
};

export interface Engine {
  globals: Globals;
  run: (script: Script) => void;
  /** Copies a native answer into objects and arrays of the scripts' own kind. */
  lend: (value: unknown) => unknown;
  /** Wraps the callbacks among the scripts' arguments, so that they get such copies, too. */
  borrow: (args: unknown[]) => unknown[];
}

/** Writes a stack as the phone's engine does. Otherwise React Native skips nameless functions. */
const describeStack = (error: Error, frames: NodeJS.CallSite[]) =>
  [
    String(error),
    ...frames.map((frame) => {
      const place = [frame.getFileName(), frame.getLineNumber(), frame.getColumnNumber()].join(":");
      return `    at ${frame.getFunctionName() ?? "anonymous"} (${place})`;
    }),
  ].join("\n");

export function createEngine(): Engine {
  const context = createContext({});
  const globals = runInContext("globalThis", context) as Globals;
  // The journey has set the clock of this process, but the scripts have one of their own.
  const aheadMs = Date.now() - (runInContext("Date.now()", context) as number);
  runInContext(`(${shiftClock})(${aheadMs})`, context);
  for (const path of LACKING) runInContext(`delete ${path}`, context);
  globals.Error.prepareStackTrace = describeStack;

  function lendError(error: unknown) {
    const { message, code } = error as { message?: string; code?: string };
    return Object.assign(new globals.Error(message ?? String(error)), code && { code });
  }

  function lend(value: unknown): unknown {
    if (typeof value !== "object" || value === null) return value;
    if (Array.isArray(value)) return globals.Array.from(value, lend);
    if (value instanceof Error) return lendError(value);
    if (value instanceof Promise) {
      return new globals.Promise((resolve, reject) => {
        value.then(
          (result) => resolve(lend(result)),
          (error) => reject(lendError(error)),
        );
      });
    }
    if (value instanceof ArrayBuffer) {
      const copy = new globals.ArrayBuffer(value.byteLength);
      new Uint8Array(copy).set(new Uint8Array(value));
      return copy;
    }
    if (Object.getPrototypeOf(value) !== Object.prototype) return value;
    const entries = Object.entries(value).map(([key, member]) => [key, lend(member)] as const);
    return globals.Object.fromEntries(entries);
  }

  return {
    globals,
    run: (script) => void script.runInContext(context),
    lend,
    borrow: (args) =>
      args.map((arg) =>
        typeof arg === "function" ? (...given: unknown[]) => arg(...given.map(lend)) : arg,
      ),
  };
}
