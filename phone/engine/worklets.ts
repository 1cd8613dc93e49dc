import type { Callback } from "./engine";

interface Serialized {
  value: unknown;
}

const serialize = (value: unknown): Serialized => ({ value });
const run = ({ value }: Serialized) =>
  typeof value === "function" ? (value as Callback)() : undefined;

const withDefault = (own: Record<string, unknown>, otherwise: (name: string) => unknown) =>
  new Proxy(own, {
    get: (_, name) => (typeof name === "symbol" ? undefined : (own[name] ?? otherwise(name))),
  });

/** Plays the thread that draws. Its work is done at once, and nothing is animated. */
export const createWorklets = (later: (callback: () => void, ms: number) => void) => ({
  __workletsModuleProxy: withDefault(
    {
      createSerializableUndefined: () => serialize(undefined),
      createSerializableNull: () => serialize(null),
      createShareable: () => ({}),
      createWorkletRuntime: () => ({}),
      scheduleOnUI: (worklet: Serialized) => later(() => run(worklet), 0),
      runOnUISync: run,
      getUIRuntimeHolder: () => ({}),
      getUISchedulerHolder: () => ({}),
    },
    (name) => (name.startsWith("create") ? serialize : () => 0),
  ),
  __reanimatedModuleProxy: withDefault({}, () => () => 0),
});
