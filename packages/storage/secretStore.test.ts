import { secretStore } from "./sdk.native";

const mockStore = new Map<string, string>();
const mockFail = { key: "" };

jest.mock("expo-secure-store", () => ({
  getItemAsync: async (key: string) => mockStore.get(key) ?? null,
  setItemAsync: async (key: string, value: string) => {
    if (!/^[\w.-]+$/.test(key)) throw new Error("Invalid key");
    if (new TextEncoder().encode(value).length > 2048) throw new Error("Value too long");
    if (key === mockFail.key) throw new Error("Disk full");
    mockStore.set(key, value);
  },
  deleteItemAsync: async (key: string) => void mockStore.delete(key),
}));

beforeEach(() => {
  mockStore.clear();
  mockFail.key = "";
});

test.each([
  ["empty", ""],
  ["short", '{"value":"a:b"}'],
  ["long", "x".repeat(9000)],
  ["with characters of several bytes", "é鞄🧳\n".repeat(700)],
])("a text that is %s is read as it was written, and removed completely", async (_, text) => {
  await secretStore.setItem("AUTH_TOKEN_KEY", "y".repeat(5000));
  await secretStore.setItem("AUTH_TOKEN_KEY", text);
  expect(await secretStore.getItem("AUTH_TOKEN_KEY")).toBe(text);
  await secretStore.removeItem("AUTH_TOKEN_KEY");
  expect(await secretStore.getItem("AUTH_TOKEN_KEY")).toBeNull();
  expect(mockStore.size).toBe(0);
});

test("a failed write leaves the former text", async () => {
  const former = "y".repeat(5000);
  await secretStore.setItem("nonces", former);
  mockFail.key = "nonces";
  await expect(secretStore.setItem("nonces", "z".repeat(5000))).rejects.toThrow("Disk full");
  expect(await secretStore.getItem("nonces")).toBe(former);
});

test("a read between two writes sees one of them whole", async () => {
  const texts = ["a", "b", "c"].map((letter) => letter.repeat(5000));
  const reads = texts.map((text) => {
    void secretStore.setItem("nonces", text);
    return secretStore.getItem("nonces");
  });
  expect(await Promise.all(reads)).toEqual(texts);
});
