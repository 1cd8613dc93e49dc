import { createKeptValue } from "./keptValue";

function openDevice(text: string | null = null) {
  const device = { text, isFull: false };
  const faults: unknown[] = [];
  const open = () =>
    createKeptValue<Record<string, number>>({
      key: "notes",
      empty: {},
      read: async () => device.text,
      write: async (next) => {
        if (device.isFull) throw new Error("No room");
        device.text = next;
      },
      report: (error) => void faults.push(error),
    });
  return { device, faults, open };
}

const add = (name: string) => (notes: Record<string, number>) => ({ ...notes, [name]: 1 });

test("changes at the same time all arrive", async () => {
  const { open } = openDevice();
  const notes = open();
  await Promise.all(["a", "b", "c"].map((name) => notes.change(add(name))));
  expect(await notes.read()).toEqual({ a: 1, b: 1, c: 1 });
});

test.each(["{", "[]", '"text"'])(
  "a text that can't be read counts as nothing: %s",
  async (text) => {
    const { open, faults } = openDevice(text);
    const notes = open();
    expect(await notes.read()).toEqual({});
    expect(faults).toHaveLength(1);
    await notes.change(add("a"));
    expect(await open().read()).toEqual({ a: 1 });
  },
);

test("a device without room keeps notes until the app ends, and stores them as soon as it can", async () => {
  const { device, open } = openDevice();
  device.isFull = true;
  const notes = open();
  await notes.change(add("a"));
  expect(await notes.read()).toEqual({ a: 1 });
  device.isFull = false;
  await notes.change(add("b"));
  expect(await open().read()).toEqual({ a: 1, b: 1 });
});
