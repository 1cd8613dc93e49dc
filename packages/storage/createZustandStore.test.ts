import { act, renderHook } from "@testing-library/react-native";

import { createZustandStore, storesRestored } from "./createZustandStore";
import { Persistency } from "./persistency";

interface State {
  count: number;
  names: string[];
  add: () => void;
}

const make = (persistStore?: Parameters<typeof createZustandStore<State>>[0]["persistStore"]) =>
  createZustandStore<State>({
    name: "useCounter",
    persistStore,
    initializer: (set, get) => ({
      count: 0,
      names: [],
      add: () => set({ count: get().count + 1 }),
    }),
  });

beforeEach(() => Persistency.clear());

test("has a hook for the whole state, a selection and each field", () => {
  const useCounter = make();
  const { result } = renderHook(() => [
    useCounter().count,
    useCounter((state) => state.count * 10),
    useCounter.useCount(),
  ]);
  act(() => useCounter.getState().add());
  expect(result.current).toEqual([1, 10, 1]);
});

test("keeps its data over a restart", async () => {
  const store = make({ key: "counter" });
  await storesRestored();
  store.getState().add();
  expect(await Persistency.getItem("counter")).toBe('{"count":1,"names":[]}');

  const restarted = make({ key: "counter" });
  expect(restarted.getState().count).toBe(0);
  await storesRestored();
  expect(restarted.getState().count).toBe(1);
  restarted.getState().add();
  expect(restarted.getState().count).toBe(2);
});

test("a change before the stored state has been read keeps both", async () => {
  await Persistency.setItem("useCounter", '{"count":5,"names":["Ada"]}');
  const store = make(true);
  store.getState().add();
  await storesRestored();
  expect(store.getState()).toMatchObject({ count: 1, names: ["Ada"] });
  expect(await Persistency.getItem("useCounter")).toBe('{"count":1,"names":["Ada"]}');
});

test("starts afresh from an unreadable entry and reports it", async () => {
  const report = jest.spyOn(console, "error").mockImplementation();
  await Persistency.setItem("useCounter", "{");
  const store = make(true);
  await storesRestored();
  store.getState().add();
  expect(report).toHaveBeenCalledTimes(1);
  expect(await Persistency.getItem("useCounter")).toBe('{"count":1,"names":[]}');
});

test("stores and restores only the named fields", async () => {
  await Persistency.setItem("counter", '{"count":5,"names":["Ada"]}');
  const store = make({ key: "counter", only: ["names"] });
  await storesRestored();
  expect(store.getState()).toMatchObject({ count: 0, names: ["Ada"] });
  store.getState().add();
  expect(await Persistency.getItem("counter")).toBe('{"names":["Ada"]}');
});
