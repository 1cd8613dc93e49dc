import type { Callback, Engine } from "./engine";
import type { NativeCode } from "./nativeCode";

/** By module and member, what the scripts get: a function's result, or the value itself. */
export type Answers = Record<string, Record<string, unknown>>;

export interface NativeCall {
  module: string;
  method: string;
  args: unknown[];
}

/** Copies the arguments, because the scripts may change theirs later. Leaves out callbacks. */
const keep = (args: unknown[]) => JSON.parse(JSON.stringify(args)) as unknown[];

/** Makes a native method for the scripts to call. If it has no answer, it does nothing. */
export const createPlay =
  (answers: Answers, engine: Engine, record: (call: NativeCall) => void) =>
  (module: string, method: string, fallback?: () => unknown) =>
    function (this: unknown, ...args: unknown[]) {
      // React Native's C++ modules get views, which refer to too many other objects to be copied.
      if (!module.endsWith("Cxx")) record({ module, method, args: keep(args) });
      const answer = (answers[module]?.[method] ?? fallback) as Callback | undefined;
      try {
        return engine.lend(answer?.apply(this, engine.borrow(args)));
      } catch (error) {
        throw engine.lend(error);
      }
    };

export type Play = ReturnType<typeof createPlay>;

function exists({ methods, expoModules }: NativeCode, module: string, member: string) {
  if (methods[module]) return member === "getConstants" || methods[module].has(member);
  const expoModule = expoModules[module];
  // The module is one of React Native's C++ modules, whose code isn't read.
  if (!expoModule) return true;
  const [name, owner] = member.split(".").reverse();
  const parts = owner
    ? [expoModule.classes[owner]]
    : [expoModule, ...Object.values(expoModule.views)];
  return parts.some(
    (part) => part && [...part.functions, ...part.asyncFunctions, ...part.values].includes(name!),
  );
}

/** Fails if a test answers a method that the native code doesn't have, and so proves nothing. */
export function checkAnswers(code: NativeCode, answers: Answers) {
  for (const [module, members] of Object.entries(answers)) {
    for (const [member, answer] of Object.entries(members)) {
      if (typeof answer !== "function" || exists(code, module, member)) continue;
      throw new Error(`The native code of ${module} has no ${member}`);
    }
  }
}
