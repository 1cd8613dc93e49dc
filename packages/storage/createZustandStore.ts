import { Datadog } from "@tarvik/datadog/datadog";
import { createWithEqualityFn, type UseBoundStoreWithEqualityFn } from "zustand/traditional";
import type { StoreApi } from "zustand/vanilla";

import { onWriteElsewhere } from "./otherTabs";
import { Persistency } from "./persistency";

type FieldHooks<State> = {
  [Field in keyof State & string as `use${Capitalize<Field>}`]: () => State[Field];
};

/**
 * A store is a hook. It also has a hook for each field, such as `useCount`. Outside of components,
 * read it with `getState`.
 */
export type ZustandStore<State> = UseBoundStoreWithEqualityFn<StoreApi<State>> & FieldHooks<State>;

interface Options<State> {
  name: string;
  initializer: (set: StoreApi<State>["setState"], get: StoreApi<State>["getState"]) => State;
  /**
   * If absent, the state is lost when the app ends. With `true`, it is stored on the device under
   * `name`.
   */
  persistStore?: boolean | { key: string; only?: readonly (keyof State)[] };
}

export function createZustandStore<State extends object>({
  name,
  initializer,
  persistStore,
}: Options<State>): ZustandStore<State> {
  const store = createWithEqualityFn<State>()((set, get) => initializer(set, get), Object.is);
  if (persistStore) {
    const { key = name, only } = typeof persistStore === "object" ? persistStore : {};
    restoring.push(keepOnDevice(store, key, only));
  }
  const hooks = Object.keys(store.getInitialState()).map((field) => [
    `use${field.charAt(0).toUpperCase()}${field.slice(1)}`,
    () => store((state) => state[field as keyof State]),
  ]);
  return Object.assign(store, Object.fromEntries(hooks) as FieldHooks<State>);
}

const restoring: Promise<void>[] = [];

/** Resolves once all persisted stores made so far have read their state from the device. */
export async function storesRestored() {
  await Promise.all(restoring);
}

async function keepOnDevice<State extends object>(
  store: StoreApi<State>,
  key: string,
  only?: readonly (keyof State)[],
) {
  const dataOf = (state: object) =>
    Object.fromEntries(
      Object.entries(state).filter(
        ([field, value]) =>
          typeof value !== "function" && (only?.includes(field as keyof State) ?? true),
      ),
    );
  const initial = store.getState();
  // Don't write before the stored state has been read: that would replace it with little more than
  // the initial one.
  let isRestored = false;
  const write = () => {
    const text = JSON.stringify(dataOf(store.getState()));
    Persistency.setItem(key, text).catch((error) => Datadog.addError(error, { store: key }));
  };
  store.subscribe(() => {
    if (isRestored) write();
  });

  // Otherwise the next write would undo what another tab has changed.
  onWriteElsewhere(key, () => {
    if (isRestored) void readAgain().catch((error) => Datadog.addError(error, { store: key }));
  });
  async function readAgain() {
    const kept: unknown = JSON.parse((await Persistency.getItem(key)) ?? "{}");
    isRestored = false;
    store.setState({
      ...(dataOf(initial) as Partial<State>),
      ...(dataOf(kept as object) as Partial<State>),
    });
    isRestored = true;
  }

  try {
    const kept: unknown = JSON.parse((await Persistency.getItem(key)) ?? "{}");
    const changed = Object.entries(store.getState()).filter(
      ([field, value]) => value !== initial[field as keyof State],
    );
    store.setState({
      ...(dataOf(kept as object) as Partial<State>),
      ...Object.fromEntries(changed),
    });
    isRestored = true;
    if (changed.length > 0) write();
  } catch (error) {
    isRestored = true;
    Datadog.addError(error, { store: key });
  }
}
