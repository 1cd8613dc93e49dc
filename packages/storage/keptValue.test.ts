import { createKeptValue } from "./keptValue";

function openDevice(text: string | null = null) {
  const device = { text, isFull: false, writes: 0 };
  const faults: unknown[] = [];
  const open = () =>
    createKeptValue<Record<string, number>>({
      key: "notes",
      empty: {},
      prune: (notes) =>
        Object.fromEntries(Object.entries(notes).filter(([, count]) => count.valueOf() > 0)),
      read: async () => device.text,
      write: async (next) => {
        if (device.isFull) throw new Error("No room");
        device.text = next;
        device.writes++;
      },
      report: (error) => void faults.push(error),
    });
  return { device, faults, open };
}

const add = (name: string) => (notes: Record<string, number>) => ({ ...notes, [name]: 1 });

test("keeps all changes that are made at the same time", async () => {
  const { open } = openDevice();
  const notes = open();
  await Promise.all(["a", "b", "c"].map((name) => notes.change(add(name))));
  expect(await notes.read()).toEqual({ a: 1, b: 1, c: 1 });
});

test("keeps all changes that two tabs make at the same time", async () => {
  // Stands for the browser's locks, which the tabs share.
  let last: Promise<unknown> = Promise.resolve();
  const request = (_: string, __: object, step: () => Promise<unknown>) => (last = last.then(step));
  Object.assign(globalThis, { navigator: { locks: { request } } });
  const { open } = openDevice();
  const tabs = [open(), open()];
  await Promise.all(["a", "b", "c", "d"].map((name, index) => tabs[index % 2]!.change(add(name))));
  expect(await open().read()).toEqual({ a: 1, b: 1, c: 1, d: 1 });
  Reflect.deleteProperty(globalThis, "navigator");
});

test("a tab that hangs doesn't stop the changes of others", async () => {
  jest.useFakeTimers();
  const request = (_: string, { signal }: { signal: AbortSignal }) =>
    new Promise((__, reject) => signal.addEventListener("abort", () => reject(signal.reason)));
  Object.assign(globalThis, { navigator: { locks: { request } } });
  const change = openDevice().open().change(add("a"));
  await jest.advanceTimersByTimeAsync(60_000);
  expect(await change).toEqual({ a: 1 });
  Reflect.deleteProperty(globalThis, "navigator");
  jest.useRealTimers();
});

test("a change returns the new value, and writes only what is new", async () => {
  const { device, open } = openDevice();
  const notes = open();
  expect(await notes.change((all) => all)).toEqual({});
  expect(device.writes).toBe(0);
  for (let time = 0; time < 2; time++) expect(await notes.change(add("a"))).toEqual({ a: 1 });
  expect(device.writes).toBe(1);
});

test.each(["{", "[]", '"text"', '{"b":null}'])(
  "an unreadable text counts as empty: %s",
  async (text) => {
    const { open, faults } = openDevice(text);
    const notes = open();
    expect(await notes.read()).toEqual({});
    expect(faults).toHaveLength(1);
    await notes.change(add("a"));
    expect(await open().read()).toEqual({ a: 1 });
  },
);

test("a full device keeps the value until the app ends, and stores it as soon as it can", async () => {
  const { device, open } = openDevice();
  device.isFull = true;
  const notes = open();
  await notes.change(add("a"));
  expect(await notes.read()).toEqual({ a: 1 });
  device.isFull = false;
  await notes.change(add("b"));
  expect(await open().read()).toEqual({ a: 1, b: 1 });
});
