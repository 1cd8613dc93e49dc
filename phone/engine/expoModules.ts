import type { Callback } from "./engine";
import type { ExpoPart } from "./nativeCode";
import { createTable, type Equipment } from "./moduleTable";

/** What Expo puts into the engine: its modules, and the classes that they are made of. */
export function createExpoModules({ code, answers, engine, play }: Equipment) {
  class EventEmitter {
    listeners = new Map<string, Set<Callback>>();
    addListener(event: string, listener: Callback) {
      const listeners = this.listeners.get(event) ?? new Set();
      this.listeners.set(event, listeners.add(listener));
      return { remove: () => this.removeListener(event, listener) };
    }
    removeListener(event: string, listener: Callback) {
      this.listeners.get(event)?.delete(listener);
    }
    removeAllListeners(event: string) {
      this.listeners.delete(event);
    }
    emit(event: string, ...args: unknown[]) {
      const listeners = [...(this.listeners.get(event) ?? [])];
      for (const listener of listeners) listener.apply(this, args.map(engine.lend));
    }
    listenerCount(event: string) {
      return this.listeners.get(event)?.size ?? 0;
    }
  }
  class NativeModule extends EventEmitter {}
  class SharedObject extends EventEmitter {
    release() {}
  }
  class SharedRef extends SharedObject {}

  const playAll = (module: string, part: ExpoPart, prefix = "") =>
    Object.fromEntries([
      ...part.functions.map((name) => [name, play(module, prefix + name)]),
      ...part.asyncFunctions.map((name) => [name, play(module, prefix + name, async () => null)]),
    ]) as object;

  const { table: modules } = createTable((name) => {
    const part = code.expoModules[name];
    if (!part) return undefined;
    const constants = Object.entries(answers[name] ?? {}).filter(
      ([, answer]) => typeof answer !== "function",
    );
    const classes = Object.entries(part.classes).map(([className, members]) => {
      const Class = class extends SharedObject {
        made: unknown[];
        constructor(...made: unknown[]) {
          super();
          this.made = made;
        }
      };
      Object.assign(Class.prototype, playAll(name, members, `${className}.`));
      for (const value of members.values) {
        const member = `${className}.${value}`;
        if (!answers[name]?.[member]) continue;
        Object.defineProperty(Class.prototype, value, { get: play(name, member) });
      }
      return [className, Class];
    });
    const views = Object.entries(part.views).map(([view, members]) => [
      view ? `${name}_${view}` : name,
      playAll(name, members),
    ]);
    return Object.assign(
      new NativeModule(),
      engine.lend(Object.fromEntries(constants)),
      Object.fromEntries(classes),
      playAll(name, part),
      { __expo_module_name__: name, ViewPrototypes: Object.fromEntries(views) as object },
    );
  });

  /** Which properties reach a view, and which events come from it. */
  function getViewConfig(module: string, view = "") {
    const { props = [], events = [] } = code.expoModules[module]?.views[view] ?? {};
    return engine.lend({
      validAttributes: Object.fromEntries(props.map((name) => [name, true])),
      directEventTypes: Object.fromEntries(
        events.map((name) => [name.replace(/^on/, "top"), { registrationName: name }]),
      ),
    });
  }

  return { EventEmitter, NativeModule, SharedObject, SharedRef, modules, getViewConfig };
}
