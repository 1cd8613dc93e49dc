import type { Answers, Play } from "./answers";
import type { Engine } from "./engine";
import type { NativeCode } from "./nativeCode";

export interface Equipment {
  code: NativeCode;
  answers: Answers;
  engine: Engine;
  play: Play;
}

/** The tables in which the scripts look up modules. Each module is made only once. */
export function createTable<Module>(make: (name: string) => Module) {
  const made = new Map<string, Module>();
  function find(name: string | symbol) {
    if (typeof name === "symbol") return undefined;
    if (!made.has(name)) made.set(name, make(name));
    return made.get(name);
  }
  const table = new Proxy({}, { get: (_, name) => find(name), has: (_, name) => !!find(name) });
  return { find, table };
}
